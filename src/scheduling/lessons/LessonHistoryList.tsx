/*
 * Draws a lesson's history as a vertical timeline, one dot and text per event, in the order in
 * which the events arrive. The query result decides between four views, checked in turn: failure
 * with a retry button, loading skeleton, a note for an empty history, and the timeline. The
 * viewer's side and user id go into the wording, so the same event can read differently to
 * different people.
 */
import { StyleSheet, View } from 'react-native';
import { readAfterFailure } from '#/api/cache';
import { readState } from '#/api/read';
import { useCurrentUser } from '#/session/auth';
import { Button, Skeleton, Text } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import { useViewerSide } from '../proposals/queries';
import { historyText, historyWhen } from './history';
import { useLessonHistory } from './queries';

type Props = { lessonId: string; enabled?: boolean };

/** Everything that has happened to a lesson, the latest last. */
export function LessonHistoryList({ lessonId, enabled = true }: Props) {
  const { c } = useTheme();
  const { uid } = useCurrentUser();
  const viewer = useViewerSide();
  const history = useLessonHistory(lessonId, enabled);
  const { isError, refetch } = readState(history);
  const events = history.data;

  // Comes before the look at `events`, since a failed first load has no data either and would
  // otherwise show the skeleton for good.
  if (isError)
    return (
      <View style={styles.failed}>
        <Text variant="caption">Nie udało się pobrać historii.</Text>
        <Button
          label="Spróbuj ponownie"
          variant="ghost"
          size="sm"
          flush
          onPress={() => readAfterFailure(() => void refetch())}
        />
      </View>
    );

  if (!events) return <Skeleton rows={2} height={18} />;
  if (events.length === 0) return <Text variant="caption">Bez zmian od zaplanowania.</Text>;
  return (
    <View>
      {events.map((event, index) => {
        // The last event gets the accent dot, and neither a line below it nor bottom padding, as
        // nothing follows.
        const isLast = index === events.length - 1;
        return (
          <View key={event.id} accessible style={styles.event}>
            <View style={styles.track}>
              <View style={[styles.dot, { backgroundColor: isLast ? c.accentFg : c.border2 }]} />
              {!isLast && <View style={[styles.line, { backgroundColor: c.border }]} />}
            </View>
            <View style={[styles.texts, !isLast && styles.apart]}>
              <Text>{historyText(event, viewer, uid)}</Text>
              <Text variant="caption" tone="muted">
                {historyWhen(event)}
              </Text>
            </View>
          </View>
        );
      })}
    </View>
  );
}

const DOT = 7;

/**
 * The line starts 3 below its dot and reaches 4 into the next event, whose dot sits 7 down, which
 * leaves a gap of 3 at both ends.
 */
const styles = StyleSheet.create({
  failed: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm },
  event: { flexDirection: 'row', gap: space.md },
  track: { alignItems: 'center', width: DOT },
  // Level with the first line of text.
  dot: { width: DOT, height: DOT, marginTop: 7, borderRadius: DOT / 2 },
  line: { flex: 1, width: 1, marginTop: 3, marginBottom: -4 },
  texts: { flex: 1 },
  apart: { paddingBottom: space.md },
});
