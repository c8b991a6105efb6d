import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { hasFailed, isWaiting } from '#/api/read';
import { useMyPracticeCourses } from '#/learning/course/queries';
import { noRequestReason } from '#/learning/course/rules';
import { LearnTodayCard, useLearnToday } from '#/learning/LearnTodayCard';
import { useNow } from '#/platform/clock';
import { useLessons } from '#/scheduling/lessons/queries';
import { useUserDirectory } from '#/session/people/directory';
import { Columns, ErrorState } from '#/ui';
import { addDays, startOfDay } from '#/ui/dates';
import { useFirstLoad } from '#/ui/first-load';
import { space, useWindowClass } from '#/ui/theme';
import { HeroSkeleton } from '../hero/HeroCard';
import { NextLessonHero } from '../hero/NextLessonHero';
import { NoLessonCard } from '../hero/NoLessonCard';
import { LateLessonSheets } from '../lesson/LateLessonSheets';
import { lastSummarizedLesson, NEXT_LESSONS_LIMIT } from '../lesson/phase';
import { useNextAndRest, useLessonTitle } from '../lesson/queries';
import { useLessonSheets } from '../lesson/sheets';
import { useSummaries } from '../summary/queries';
import { Attention, useAttention } from './Attention';
import { HomeHeader } from './HomeHeader';
import { LastSummary } from './LastSummary';
import { NextLessons } from './NextLessons';

const DAYS = 60;

type Props = { greeting: string; orgName: string | null };

export function StudentDashboard({ greeting, orgName }: Props) {
  const router = useRouter();
  const now = useNow();
  // Asked for first: a phone sends five requests at a time, and the next lesson is what one opens the app for.
  const today = startOfDay(now);
  const to = addDays(today, DAYS).toISOString();
  const query = useLessons({
    from: addDays(today, -DAYS).toISOString(),
    to,
    status: ['PLANNED', 'COMPLETED'],
  });
  const titleOf = useLessonTitle();
  const sheets = useLessonSheets();
  const { courses, isLoading, isError } = useMyPracticeCourses();
  const summaries = useSummaries(false);

  const lessons = query.data ?? [];
  const { next, rest, read } = useNextAndRest(query, query.data, to, now);
  const shown = rest.slice(0, NEXT_LESSONS_LIMIT);
  const teachers = [next, ...shown].flatMap((lesson) => lesson?.instructorId || []);
  const { name } = useUserDirectory(teachers);
  const last = lastSummarizedLesson(lessons, summaries.has);

  // Each part waits for those above, which would push it away.
  const learning = useLearnToday();
  const attention = useAttention();
  const isNextLoading = useFirstLoad(isWaiting(read));
  const isLearnLoading = useFirstLoad(isNextLoading || learning === 'loading' || learning?.isUnsure === true);
  const isMainLoading = useFirstLoad(isLearnLoading || attention.isLoading);
  const isBeside = useWindowClass().cls === 'expanded';
  const learnCard = <LearnTodayCard today={isNextLoading ? 'loading' : learning} />;

  // Without a lesson ahead, learning is the first thing to do.
  const isFree = next === null && !isWaiting(read);
  const main = (
    <>
      {isFree && learnCard}
      {isWaiting(read) && <HeroSkeleton />}
      {hasFailed(read) && <ErrorState message="Nie udało się pobrać lekcji." onRetry={() => void read.refetch()} />}
      {next && (
        <NextLessonHero
          lesson={next}
          now={now}
          title={titleOf(next)}
          teacher={name(next.instructorId)}
          sheets={sheets}
        />
      )}
      {isFree && read.data !== undefined && !isLearnLoading && (
        <NoLessonCard
          reason={isLoading || isError ? null : noRequestReason(courses)}
          onRequest={sheets.request}
          onLearn={() => router.dismissTo('/learn')}
        />
      )}
      {!isFree && learnCard}
      {!isLearnLoading && <Attention items={attention.items} onOpenInbox={sheets.inbox} />}
    </>
  );
  const further = (isBeside || !isMainLoading) && (shown.length > 0 || last) && (
    <>
      {shown.length > 0 && (
        <NextLessons lessons={shown} now={now} nameOf={new Set(teachers).size > 1 ? name : null} onOpen={sheets.open} />
      )}
      {last && <LastSummary lesson={last} summary={summaries.of(last.id)} />}
    </>
  );

  return (
    <View style={styles.page}>
      <HomeHeader greeting={greeting} orgName={orgName} />
      <Columns first={main} second={further} />
      <LateLessonSheets sheets={sheets} now={now} />
    </View>
  );
}

const styles = StyleSheet.create({ page: { gap: space.lg } });
