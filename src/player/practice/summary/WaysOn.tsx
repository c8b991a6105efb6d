import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { startRouteParams } from '#/learning/links';
import { usePracticeOverview } from '#/learning/practice/queries';
import type { PracticeSession, PracticeStart, SessionSummary } from '#/learning/sessions/types';
import { Button, CONTENT_MAX, SafeAreaView } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import { againStart, mistakesStart } from './rules';

type WaysOnProps = { summary: SessionSummary; session: PracticeSession; onDone: () => void };

/** Correct the mistakes, go again, or be done. */
export function WaysOn({ summary, session, onDone }: WaysOnProps) {
  const { c } = useTheme();
  const router = useRouter();
  const again = againStart(session);
  // Without a mistake left there is no session to start. What was known before this one says nothing about that.
  const isCorrecting = again?.kind === 'MISTAKES';
  const { isSuccess, fetchStatus, data } = usePracticeOverview(session.courseId, isCorrecting);
  const canGoAgain = !isCorrecting || (isSuccess && fetchStatus === 'idle' && data.mistakes > 0);
  const mistakes = mistakesStart(session, summary);
  // In place of this session: Back leads to where the student came from before it.
  const start = (request: PracticeStart) =>
    router.replace({ pathname: '/practice/[id]', params: startRouteParams(request) });

  return (
    <SafeAreaView edges={BOTTOM} style={[styles.footer, { borderTopColor: c.line }]}>
      <View style={styles.column}>
        {mistakes && (
          <Button
            label={`Popraw błędy (${summary.mistakes.length})`}
            variant="primary"
            size="lg"
            block
            onPress={() => start(mistakes)}
          />
        )}
        <View style={styles.row}>
          {again && canGoAgain && (
            <Button label="Jeszcze raz" size="lg" style={styles.half} onPress={() => start(again)} />
          )}
          <Button
            label="Gotowe"
            variant={mistakes ? 'secondary' : 'primary'}
            size="lg"
            style={styles.half}
            onPress={onDone}
          />
        </View>
      </View>
    </SafeAreaView>
  );
}

const BOTTOM = ['bottom'] as const;

const styles = StyleSheet.create({
  footer: { borderTopWidth: 1, paddingTop: space.md, paddingHorizontal: space.lg },
  column: { width: '100%', maxWidth: CONTENT_MAX, alignSelf: 'center', gap: 10, paddingBottom: space.md },
  row: { flexDirection: 'row', gap: 10 },
  half: { flex: 1, alignSelf: 'stretch' },
});
