// A session without a question on screen: before the first, after the last, or when there is none.

import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { startErrorRetryable, startErrorText } from '#/learning/sessions/failures';
import type { SessionKind } from '#/learning/sessions/types';
import { Button, CONTENT_MAX, Skeleton, Text } from '#/ui';
import { useTheme } from '#/ui/theme';
import { Centered, FailureView } from '../parts/FailureView';
import { ErrorBar } from './ErrorBar';

/** The school is putting the questions together. */
export const Preparing = ({ isTest }: { isTest: boolean }) => (
  <Centered>
    <View style={styles.questions}>
      <Skeleton rows={1} height={150} />
      <Skeleton rows={3} height={56} />
      <Text variant="caption" tone="muted" align="center">
        {isTest ? 'Losuję pytania sprawdzianu…' : 'Przygotowuję pytania…'}
      </Text>
    </View>
  </Centered>
);

type CountingProps = { error: string | null; onRetry: () => void };

/** All is answered, or the time is up: the result is on its way, or could not be had. */
export function Counting({ error, onRetry }: CountingProps) {
  const { c } = useTheme();
  return (
    <Centered>
      {error ? (
        <View style={styles.failure}>
          <ErrorBar text={error} />
          <Button label="Spróbuj ponownie" variant="primary" size="lg" block onPress={onRetry} />
        </View>
      ) : (
        <>
          <ActivityIndicator size="large" color={c.muted} />
          <Text tone="muted" style={styles.counting}>
            Liczę wynik…
          </Text>
        </>
      )}
    </Centered>
  );
}

export const NoQuestions = ({ onBack }: { onBack: () => void }) => (
  <Centered>
    <Text tone="muted">Brak pytań w tej sesji.</Text>
    <Button label="Wróć" variant="primary" onPress={onBack} style={styles.back} />
  </Centered>
);

type StartErrorProps = {
  /** Null where the address didn't say what to start. */
  error: unknown;
  kind: SessionKind | null;
  onBack: () => void;
  onRetry: () => void;
};

/** The session could not begin: either it is worth another try, or it isn't the time for it. */
export function StartError({ error, kind, onBack, onRetry }: StartErrorProps) {
  const canRetry = error !== null && startErrorRetryable(error);
  const refusal = kind === 'TEST' ? 'Nie da się rozpocząć sprawdzianu' : 'Nie da się teraz rozpocząć';
  return (
    <FailureView
      icon={canRetry ? 'err' : 'lock'}
      title={canRetry ? 'Nie udało się połączyć' : refusal}
      text={error === null ? 'Brakuje danych, żeby zacząć.' : startErrorText(error, kind)}
      onBack={onBack}
      onRetry={canRetry ? onRetry : undefined}
    />
  );
}

const styles = StyleSheet.create({
  questions: { width: '100%', maxWidth: CONTENT_MAX, gap: 14 },
  failure: { width: '100%', maxWidth: 420, gap: 14 },
  counting: { marginTop: 14 },
  back: { alignSelf: 'center', marginTop: 14 },
});
