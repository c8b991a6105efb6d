import { useQueryClient } from '@tanstack/react-query';
import { useFocusEffect } from 'expo-router';
import { Suspense, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { hasFailed } from '#/api/read';
import { useCoverageRefresh } from '#/courses/coverage/use-refresh';
import { useNow } from '#/platform/clock';
import { lazyView } from '#/platform/lazy-view';
import { Card, Later, Refresh, Screen } from '#/ui';
import { space, useWindowClass } from '#/ui/theme';
import type { MyPracticeCourses } from '../course/queries';
import { useHomeworkSheet, useHomework, useHomeworkSummary, useOpenHomeworkByCourse } from '../homework/queries';
import { PRACTICE_KEY } from '../practice/queries';
import { ReminderSettings } from '../reminder/ReminderSettings';
import { DailyReportCard } from '../report/DailyReportCard';
import { StreakSummary } from '../streak/StreakSummary';
import { useTestStart } from '../tests/start';
import { useLearnCourse, type LearnCourse } from './course';
import { IncomingLink } from './IncomingLink';
import type { LearnSheet } from './LearnSheets';
import { HandInCard } from './now/HandInCard';
import { LearnHeader } from './now/LearnHeader';
import { Now } from './now/Now';
import { otherOpenTasks, pointsOf, subtitleText } from './now/rules';
import { useOpenNode } from './path/open-node';
import { PathFooter } from './path/PathFooter';
import { PathHeading } from './path/PathHeading';
import { PathList } from './path/PathList';

const practice = { queryKey: PRACTICE_KEY, type: 'active' } as const;

/** Keeps the tab true: what is old is read again when the student comes back. Gives the way to read all of it now. */
function useLearnRefresh(mine: MyPracticeCourses, learn: LearnCourse) {
  const client = useQueryClient();
  useFocusEffect(() => void client.refetchQueries({ ...practice, stale: true }, { cancelRefetch: false }));
  useCoverageRefresh(mine.courseId);
  return () => Promise.all([client.refetchQueries(practice), mine.refetch(), learn.refetch()]);
}

// The sheets bring forms, files and the recorder along. The course shows before they are there.
const LearnSheets = lazyView(() => import('./LearnSheets'), 'LearnSheets');

/** One course: what to do now, and the whole way through it. */
export function CourseScreen({ mine, courseId }: { mine: MyPracticeCourses; courseId: string }) {
  const { courses, course, accessUntil } = mine;
  const title = course?.title ?? 'Twój kurs';
  const { cls } = useWindowClass();
  const [sheet, setSheet] = useState<LearnSheet | null>(null);
  const learn = useLearnCourse(mine);
  const overview = learn.isGamified ? learn.overview.data : undefined;
  const homework = useHomework(courseId);
  const summary = useHomeworkSummary(courseId);
  const openHomework = useOpenHomeworkByCourse(courses.map(({ id }) => id));
  const tasks = useHomeworkSheet(homework.items);
  const tests = useTestStart();
  const openNode = useOpenNode(courseId, learn, tests);
  const refresh = useLearnRefresh(mine, learn);

  const now = (
    <View style={styles.now}>
      <LearnHeader
        courseTitle={title}
        subtitle={subtitleText(course, learn.path, accessUntil, useNow())}
        switchable={courses.length > 1}
        otherOpen={otherOpenTasks(openHomework, courseId)}
        streak={overview?.streak ?? null}
        points={overview ? pointsOf(overview) : null}
        onCourse={() => setSheet('course')}
        onStreak={() => setSheet('streak')}
      />
      <IncomingLink mine={mine} homework={homework} onTask={tasks.open} onReport={() => setSheet('report')} />
      <Now mine={mine} learn={learn} courseId={courseId} onGoal={() => setSheet('goal')} />
      <DailyReportCard courseId={courseId} onOpen={() => setSheet('report')} />
      <HandInCard open={summary.data?.open} isError={hasFailed(summary)} onOpen={() => setSheet('homework')} />
    </View>
  );
  const heading = <PathHeading {...learn} />;
  const sheets = (
    <Later wanted={sheet !== null || tasks.sheet.item !== null || tests.sheet.item !== null}>
      <Suspense>
        <LearnSheets
          open={sheet}
          onOpen={setSheet}
          mine={mine}
          courseId={courseId}
          courseTitle={title}
          learn={learn}
          homework={homework}
          summary={summary}
          openHomework={openHomework}
          tasks={tasks}
          tests={tests}
        />
      </Suspense>
    </Later>
  );

  if (cls === 'expanded') {
    return (
      <Screen layout="fixed">
        <View style={styles.columns}>
          <ScrollView
            style={styles.left}
            contentContainerStyle={styles.scrolled}
            refreshControl={<Refresh onRefresh={refresh} />}
          >
            {now}
            {overview && (
              <Card>
                <StreakSummary overview={overview} />
              </Card>
            )}
            <ReminderSettings />
          </ScrollView>
          <View style={styles.right}>
            {/* Anew once there are lessons: only then it can open at the current one. */}
            <PathList
              key={`${courseId} ${learn.rows.length > 0}`}
              learn={learn}
              onOpen={openNode}
              header={heading}
              beside
            />
          </View>
        </View>
        {sheets}
      </Screen>
    );
  }
  const header = (
    <>
      {now}
      {heading}
    </>
  );
  const footer = (
    <PathFooter
      courseId={courseId}
      onReminder={() => setSheet('reminder')}
      onWithdrawal={() => setSheet('withdrawal')}
    />
  );
  return (
    <Screen layout="fixed" maxWidth={720}>
      <PathList key={courseId} learn={learn} onOpen={openNode} header={header} footer={footer} onRefresh={refresh} />
      {sheets}
    </Screen>
  );
}

const styles = StyleSheet.create({
  now: { gap: space.lg, paddingTop: space.md },
  columns: { flex: 1, flexDirection: 'row', gap: space.xxl },
  left: { flex: 1 },
  right: { flex: 1.15 },
  scrolled: { gap: space.lg, paddingBottom: space.xxl },
});
