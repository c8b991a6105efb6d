import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Centered } from '#/player/Centered';
import { Button, CONTENT_MAX, Skeleton, Text } from '#/ui';
import { useTheme } from '#/ui/theme';
import { ErrorBar } from '../question/ErrorBar';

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

const styles = StyleSheet.create({
  questions: { width: '100%', maxWidth: CONTENT_MAX, gap: 14 },
  failure: { width: '100%', maxWidth: 420, gap: 14 },
  counting: { marginTop: 14 },
  back: { alignSelf: 'center', marginTop: 14 },
});
