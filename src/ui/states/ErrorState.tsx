import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { readAfterFailure } from '#/api/cache';
import { NETWORK_TEXT } from '#/api/error-text';
import { reconnect, useOnline } from '#/api/online';
import { announce } from '#/platform/reading/announce';
import { Button } from '../controls/Button';
import { useReadOut } from '../controls/FormError';
import { FormContext } from '../form';
import { Icon } from '../icons/Icon';
import { Text } from '../text/Text';
import { radius, space, useTheme } from '../theme';

type ErrorStateProps = {
  message?: string;
  onRetry?: () => void;
  /** Sits closer, for use inside a card. */
  compact?: boolean;
};

/** Something could not be had. Without a connection that is the reason, whatever the caller says. */
export function ErrorState({
  message = 'Nie udało się pobrać danych. Sprawdź połączenie i spróbuj ponownie.',
  onRetry,
  compact,
}: ErrorStateProps) {
  const { c } = useTheme();
  const isOnline = useOnline();
  const [isTrying, setTrying] = useState(false);
  const text = isOnline ? message : NETWORK_TEXT;
  useReadOut(text, true);
  const colors = isOnline
    ? { backgroundColor: c.dangerBg, borderColor: c.dangerBd }
    : { backgroundColor: c.warnBg, borderColor: c.warnBd };

  const retry = async () => {
    if (!isOnline) {
      setTrying(true);
      const isReached = await reconnect();
      setTrying(false);
      // It shows the same words as before, so nothing else would say them.
      if (!isReached) return announce(NETWORK_TEXT);
    }
    if (onRetry) readAfterFailure(onRetry);
  };

  return (
    <View role="alert" aria-live="polite" style={[styles.panel, { padding: compact ? space.md : space.lg }, colors]}>
      <View style={styles.row}>
        <View style={styles.icon}>
          <Icon name={isOnline ? 'err' : 'bolt'} size={16} strokeWidth={2} color={isOnline ? c.dangerFg : c.warnFg} />
        </View>
        <Text tone={isOnline ? 'danger' : 'warn'} weight={500} style={styles.text}>
          {text}
        </Text>
      </View>
      {onRetry && (
        // It reads again, and sends no form that may be around it.
        <FormContext value={null}>
          <Button label="Spróbuj ponownie" size="sm" icon="repeat" loading={isTrying} onPress={() => void retry()} />
        </FormContext>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: space.sm, borderWidth: 1, borderRadius: radius.panel },
  row: { flexDirection: 'row', gap: space.sm },
  // Level with the first line of text.
  icon: { height: 21, justifyContent: 'center' },
  text: { flex: 1 },
});
