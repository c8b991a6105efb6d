import { useRouter } from 'expo-router';
import { hasFailed } from '#/api/read';
import type { MyPracticeCourses } from '#/learning/course/queries';
import { accessNotice, ENDED_COURSE_TEXT, ENDED_COURSE_TITLE, isEnded } from '#/learning/course/rules';
import { LearnHero, LearnHeroSkeleton } from '#/learning/LearnHero';
import { openLesson, openPractice } from '#/learning/links';
import { isTest, nodesOf } from '#/learning/path/build';
import { RunningTestLine } from '#/learning/tests/RunningTestLine';
import { runningTest } from '#/learning/tests/state';
import { TestsFailed } from '#/learning/tests/TestsFailed';
import { useNow } from '#/platform/clock';
import { Banner, Card, ErrorState } from '#/ui';
import { useTheme } from '#/ui/theme';
import type { LearnCourse } from '../course';

type NowProps = { mine: MyPracticeCourses; learn: LearnCourse; courseId: string; onGoal: () => void };

/** What matters today, before the path: the state of the course, a test that runs, the next step. */
export function Now({ mine: { course, accessUntil }, learn, courseId, onGoal }: NowProps) {
  const access = accessNotice(accessUntil, useNow());
  return (
    <>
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
      <Hero learn={learn} courseId={courseId} onGoal={onGoal} />
    </>
  );
}

function RunningTest({ learn: { tests, titles, path } }: Pick<NowProps, 'learn'>) {
  const { c } = useTheme();
  const running = runningTest(tests.items);
  if (running)
    return (
      <Card kind="rows" style={{ borderColor: c.warnBd, backgroundColor: c.warnBg }}>
        <RunningTestLine running={running} titles={titles} last />
      </Card>
    );
  const isUnknown = tests.isError || tests.items.some(({ failed }) => failed);
  return isUnknown && nodesOf(path).some(isTest) && <TestsFailed retry={tests.retry} />;
}

function Hero({ learn, courseId, onGoal }: Pick<NowProps, 'learn' | 'courseId' | 'onGoal'>) {
  const router = useRouter();
  const { overview, path, main, classDates } = learn;
  if (hasFailed(overview))
    return <ErrorState message="Nie udało się pobrać postępów." onRetry={() => void overview.refetch()} />;
  if (learn.isWaiting || !overview.data) return <LearnHeroSkeleton />;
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
