import { useQuery } from '@tanstack/react-query';
import { useLocalSearchParams } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { hasFailed, isWaiting } from '#/api/read';
import { liveSessionOf } from '#/live/queries';
import { useNow } from '#/platform/clock';
import { useGoBack } from '#/platform/window/go-back';
import { LessonHistoryList } from '#/scheduling/lessons/LessonHistoryList';
import { isDeleted, POLL_MS, useLesson } from '#/scheduling/lessons/queries';
import { GONE_TEXT } from '#/scheduling/lessons/state';
import { useUserDirectory } from '#/session/people/directory';
import { EmptyState, ErrorState, Screen, Section, Skeleton } from '#/ui';
import { durationMin, fmtDayLong, fmtRange } from '#/ui/dates';
import { space } from '#/ui/theme';
import { LateLessonSheets } from '../lesson/LateLessonSheets';
import { useLessonTitle } from '../lesson/queries';
import { useLessonSheets } from '../lesson/sheets';
import { Summary } from '../summary/Summary';
import { actualLessonTime } from './actual-time';
import { DetailActions } from './DetailActions';
import { DetailFacts } from './DetailFacts';

const STALE_MS = 60_000;

/** All that there is about one lesson: what can be done with it, and what it left behind. */
export function LessonDetailScreen() {
  const { id } = useLocalSearchParams<{ id: string }>();
  const now = useNow();
  const query = useLesson(id, true, POLL_MS);
  const isGone = isDeleted(query);
  const lesson = isGone ? undefined : query.data;
  const titleOf = useLessonTitle();
  const sheets = useLessonSheets();
  const { name } = useUserDirectory([lesson?.instructorId, lesson?.studentId]);
  const session = useQuery({
    ...liveSessionOf(id),
    staleTime: STALE_MS,
    enabled: lesson !== undefined && lesson.status !== 'PLANNED',
  });

  return (
    <Screen
      title={lesson ? titleOf(lesson) : 'Lekcja'}
      subtitle={
        lesson &&
        `${fmtDayLong(lesson.startsAt)} · ${fmtRange(lesson.startsAt, lesson.endsAt)} · ${durationMin(lesson)} min`
      }
      onBack={useGoBack('/lessons')}
      onRefresh={query.refetch}
      maxWidth={760}
    >
      {isWaiting(query) && <Skeleton rows={4} />}
      {isGone && <EmptyState title={GONE_TEXT} />}
      {!isGone && hasFailed(query) && (
        <ErrorState message="Nie udało się pobrać lekcji." onRetry={() => void query.refetch()} />
      )}
      {lesson && (
        <View style={styles.page}>
          <DetailFacts
            lesson={lesson}
            now={now}
            teacher={name(lesson.instructorId)}
            actual={session.data ? actualLessonTime(session.data, now) : null}
          />
          <DetailActions lesson={lesson} now={now} sheets={sheets} />
          <Summary lesson={lesson} isOver={Date.parse(lesson.endsAt) < now.getTime()} />
          <Section title="Historia zmian" first>
            <LessonHistoryList lessonId={lesson.id} />
          </Section>
        </View>
      )}
      <LateLessonSheets sheets={sheets} now={now} />
    </Screen>
  );
}

const styles = StyleSheet.create({ page: { gap: space.lg } });
