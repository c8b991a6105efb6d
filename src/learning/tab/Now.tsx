/*
 * Stacks what concerns the student today: the header, a followed link, warnings about the course
 * or its access, a running test, the main card, the daily report and homework. The data comes in
 * already read through `mine` and `learn`, and each block decides for itself whether it waits,
 * fails or shows. Sheets are not drawn here; a press passes a sheet's name or a task's id up to
 * the parent. Practice and lessons are opened through the router.
 */
import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { hasFailed } from '#/api/read';
import { useNow } from '#/platform/clock';
import { Banner, Card, ErrorState, Rise, Skeleton } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import type { MyPracticeCourses } from '../course/queries';
import { accessNotice, ENDED_COURSE_TEXT, ENDED_COURSE_TITLE, isEnded } from '../course/rules';
import { submitActionLabel } from '../homework/texts';
import { openLesson, openPractice } from '../links';
import { isTest, nodesOf } from '../path/build';
import { DailyReportCard } from '../report/DailyReportCard';
import { runningTest } from '../tests/rules';
import { RunningTestLine } from '../tests/RunningTestLine';
import { TestsFailed } from '../tests/TestsFailed';
import { ActionLine } from '../ui/ActionLine';
import { IncomingLink } from './IncomingLink';
import { LearnHeader } from './LearnHeader';
import { LearnHero, LearnHeroSkeleton } from './LearnHero';
import type { LearnSheet } from './LearnSheets';
import type { LearnCourse } from './queries';
import { otherOpenTasks, pointsOf, subtitleText } from './rules';

type NowProps = {
  mine: MyPracticeCourses;
  learn: LearnCourse;
  courseId: string;
  /**
   * Takes no null: this part can open a sheet but leaves the closing to the sheets.
   */
  onOpen: (sheet: LearnSheet) => void;
  /**
   * Used only for a link that names a task. The homework card goes through the picker instead.
   */
  onTask: (assignmentId: string) => void;
};

/** What matters today, before the path: how the course stands, the next step, the day's report, homework. */
export function Now({ mine, learn, courseId, onOpen, onTask }: NowProps) {
  const { courses, course, accessUntil } = mine;
  const { homework, openHomework, homeworkSummary } = learn;
  // One reading of the clock serves both the access notice and the subtitle, so the two cannot
  // disagree about the time.
  const now = useNow();
  const access = accessNotice(accessUntil, now);
  // Undefined for a course without game elements and also while the overview is missing. The
  // header then gets null for both streak and points and leaves them out.
  const game = learn.isGamified ? learn.overview.data : undefined;
  return (
    <View style={styles.now}>
      <LearnHeader
        courseTitle={learn.title}
        subtitle={subtitleText(course, learn.path, accessUntil, now)}
        switchable={courses.length > 1}
        otherOpen={otherOpenTasks(openHomework, courseId)}
        streak={game?.streak ?? null}
        points={game ? pointsOf(game) : null}
        onCourse={() => onOpen('course')}
        onStreak={() => onOpen('streak')}
      />
      <IncomingLink mine={mine} homework={homework} onTask={onTask} onReport={() => onOpen('report')} />
      {isEnded(course) && (
        <Banner icon="archive" title={`${ENDED_COURSE_TITLE}.`}>
          {ENDED_COURSE_TEXT}
        </Banner>
      )}
      {access?.soon && (
        <Banner tone="warn" icon="clock">
          {access.text}
        </Banner>
      )}
      <RunningTest learn={learn} />
      <Hero learn={learn} courseId={courseId} onGoal={() => onOpen('goal')} />
      {learn.isFirstLoad ? (
        <Skeleton rows={3} height={72} />
      ) : (
        <>
          <DailyReportCard courseId={courseId} onOpen={() => onOpen('report')} />
          <HandInCard
            open={homeworkSummary.data?.open}
            isError={hasFailed(homeworkSummary)}
            onOpen={() => onOpen('homework')}
          />
        </>
      )}
    </View>
  );
}

/**
 * A known running test wins, even if other tests failed to load.
 */
function RunningTest({ learn: { tests, titles, path } }: Pick<NowProps, 'learn'>) {
  const { c } = useTheme();
  const running = runningTest(tests.items);
  if (running)
    return (
      <Card kind="rows" style={{ borderColor: c.warnBd, backgroundColor: c.warnBg }}>
        <RunningTestLine running={running} titles={titles} last />
      </Card>
    );
  // One failed item is enough to make the answer uncertain. The failure is shown only if the path
  // has a test in it; in a course without tests it would tell the student nothing.
  const isUnknown = tests.isError || tests.items.some(({ failed }) => failed);
  return isUnknown && nodesOf(path).some(isTest) && <TestsFailed retry={tests.retry} />;
}

type HeroProps = Pick<NowProps, 'learn' | 'courseId'> & { onGoal: () => void };

function Hero({ learn, courseId, onGoal }: HeroProps) {
  const router = useRouter();
  const { overview, path, main, classDates } = learn;
  // The failure has to be checked first. A failed overview with no data would also match the next
  // condition and leave the placeholder up, with no way to retry.
  if (hasFailed(overview))
    return <ErrorState message="Nie udało się pobrać postępów." onRetry={() => void overview.refetch()} />;
  // `isHeroWaiting` can hold the card back even when the overview is there. The check on the data
  // also gives `LearnHero` an overview that is always defined.
  if (learn.isHeroWaiting || !overview.data) return <LearnHeroSkeleton />;
  return (
    <LearnHero
      overview={overview.data}
      path={path}
      main={main}
      courseId={courseId}
      classes={classDates}
      onStart={(start) => openPractice(router, start)}
      onOpenLesson={(lessonId) => openLesson(router, lessonId, courseId)}
      onGoal={onGoal}
    />
  );
}

type HandInCardProps = {
  /** How many tasks are open, once that is known. */
  open: number | undefined;
  /**
   * Changes only the subtitle. The card can still be pressed while the count is unknown, and the
   * picker it opens offers a retry.
   */
  isError: boolean;
  onOpen: () => void;
};

/** The way to the homework that waits. */
function HandInCard({ open, isError, onOpen }: HandInCardProps) {
  const { c } = useTheme();
  // Unknown is not the same as zero. With `open` at 0 the card shows a check and cannot be
  // pressed; at 3 it is highlighted and opens the picker; while undefined it stays neutral but
  // still opens it.
  const isDone = open === 0;
  const waits = open !== undefined && !isDone;
  return (
    <Rise index={1}>
      <Card kind="rows" style={{ borderColor: waits ? c.infoBd : c.line }}>
        <ActionLine
          icon={isDone ? 'check' : 'send'}
          tone={waits ? 'info' : 'neutral'}
          title="Prześlij zadanie"
          subtitle={isError ? 'Nie udało się pobrać zadań' : submitActionLabel(open)}
          onPress={isDone ? undefined : onOpen}
          last
        />
      </Card>
    </Rise>
  );
}

const styles = StyleSheet.create({ now: { gap: space.lg, paddingTop: space.md } });
