import { StyleSheet, View } from 'react-native';
import { startErrorRetryable, startErrorText } from '../../../learning/sessions/failures';
import type { SessionKind } from '../../../learning/sessions/types';
import { Button, Icon, Text } from '../../../ui';
import { useTheme } from '../../../ui/theme';
import { Centered } from './Centered';

type StartErrorProps = {
  /** Null where the address didn't say what to start. */
  error: unknown;
  kind: SessionKind | null;
  onBack: () => void;
  onRetry: () => void;
};

/** The session could not begin: either it is worth another try, or it isn't the time for it. */
export function StartError({ error, kind, onBack, onRetry }: StartErrorProps) {
  const { c } = useTheme();
  const canRetry = error !== null && startErrorRetryable(error);
  const refusal = kind === 'TEST' ? 'Nie da się rozpocząć sprawdzianu' : 'Nie da się teraz rozpocząć';
  return (
    <Centered>
      <View role="alert" style={styles.column}>
        <View style={[styles.disc, { backgroundColor: c.fill }]}>
          <Icon name={canRetry ? 'err' : 'lock'} size={26} color={c.muted} />
        </View>
        <Text variant="screen" tone="hi" align="center" role="heading">
          {canRetry ? 'Nie udało się połączyć' : refusal}
        </Text>
        <Text tone="muted" align="center">
          {error === null ? 'Brakuje danych, żeby zacząć.' : startErrorText(error, kind)}
        </Text>
        <View style={styles.buttons}>
          {canRetry && <Button label="Spróbuj ponownie" onPress={onRetry} />}
          <Button label="Wróć" variant="primary" onPress={onBack} />
        </View>
      </View>
    </Centered>
  );
}

const styles = StyleSheet.create({
  column: { maxWidth: 420, alignItems: 'center', gap: 14 },
  disc: { width: 64, height: 64, alignItems: 'center', justifyContent: 'center', borderRadius: 32 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10, marginTop: 4 },
});
