/*
 * Shows one practice course: as two columns in an expanded window, elsewhere as one list with
 * today's part on top and a footer below. The course data is read once here and handed down to
 * today's part, the path and the sheets. One piece of state names the open sheet, while homework
 * and tests bring sheet state of their own from their hooks. A press in the path goes through an
 * opener built from the course data and the test start.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useFocusEffect } from 'expo-router';
import { Suspense, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useCoverageRefresh } from '#/courses/coverage/refresh';
import { lazyView } from '#/platform/lazy-view';
import { Card, Later, Refresh, Screen } from '#/ui';
import { space, useWindowClass } from '#/ui/theme';
import type { MyPracticeCourses } from '../course/queries';
import { useHomeworkSheet } from '../homework/queries';
import { PRACTICE_KEY } from '../practice/queries';
import { StreakSummary } from '../practice/StreakSummary';
import { ReminderSettings } from '../reminder/ReminderSettings';
import { useTestStart } from '../tests/start';
import type { LearnSheet } from './LearnSheets';
import { Now } from './Now';
import { useOpenNode } from './path/open-node';
import { PathFooter } from './path/PathFooter';
import { PathList } from './path/PathList';
import { useLearnCourse, type LearnCourse } from './queries';

/**
 * Matches only the practice queries that a mounted component is using.
 */
const practice = { queryKey: PRACTICE_KEY, type: 'active' } as const;

/** Keeps the tab true: what is old is read again when the student comes back. Gives the way to read all of it now. */
function useLearnRefresh(mine: MyPracticeCourses, learn: LearnCourse) {
  const client = useQueryClient();
  // Coming back rereads only what is stale, and `cancelRefetch: false` lets a request already on
  // its way finish instead of starting it over. `void` drops the promise, because a focus effect
  // may return nothing but a cleanup function.
  useFocusEffect(() => void client.refetchQueries({ ...practice, stale: true }, { cancelRefetch: false }));
  useCoverageRefresh(mine.courseId);
  // There is no `stale` filter here, so fresh practice data is read again too. The promise
  // resolves only when all three reads have.
  return () => Promise.all([client.refetchQueries(practice), mine.refetch(), learn.refetch()]);
}

// The sheets bring forms, files and the recorder along. The course shows before they are there.
const LearnSheets = lazyView(() => import('./LearnSheets'), 'LearnSheets');

/** One course: what to do now, and the whole way through it. */
export function CourseScreen({ mine, courseId }: { mine: MyPracticeCourses; courseId: string }) {
  const { cls } = useWindowClass();
  const [sheet, setSheet] = useState<LearnSheet | null>(null);
  const learn = useLearnCourse(mine);
  const task = useHomeworkSheet(learn.homework.items);
  const test = useTestStart();
  const openNode = useOpenNode(courseId, learn, test);
  const refresh = useLearnRefresh(mine, learn);

  const now = <Now mine={mine} learn={learn} courseId={courseId} onOpen={setSheet} onTask={task.open} />;
  // Three sources can ask for the sheets: the name in `sheet`, a homework item and a test. Another
  // sheet with state of its own would have to join this condition.
  const sheets = (
    <Later wanted={sheet !== null || task.sheet.item !== null || test.sheet.item !== null}>
      <Suspense>
        <LearnSheets
          open={sheet}
          onOpen={setSheet}
          mine={mine}
          courseId={courseId}
          learn={learn}
          task={task}
          test={test}
        />
      </Suspense>
    </Later>
  );

  // The columns share the width left after the gap as 1 to 1.15: of 860 points the left one gets
  // 400 and the right one 460.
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
            {learn.isGamified && learn.overview.data && (
              <Card>
                <StreakSummary overview={learn.overview.data} />
              </Card>
            )}
            <ReminderSettings />
          </ScrollView>
          <View style={styles.right}>
            {/* Anew once there are lessons: only then it can open at the current one. */}
            <PathList key={`${courseId} ${learn.rows.length > 0}`} learn={learn} onOpen={openNode} beside />
          </View>
        </View>
        {sheets}
      </Screen>
    );
  }
  const footer = (
    <PathFooter
      courseId={courseId}
      onReminder={() => setSheet('reminder')}
      onWithdrawal={() => setSheet('withdrawal')}
    />
  );
  // The key is the course alone here. Today's part is this list's header, so a key that changed
  // when the lessons arrive would mount that part anew as well.
  return (
    <Screen layout="fixed" maxWidth={720}>
      <PathList key={courseId} learn={learn} onOpen={openNode} header={now} footer={footer} onRefresh={refresh} />
      {sheets}
    </Screen>
  );
}

const styles = StyleSheet.create({
  columns: { flex: 1, flexDirection: 'row', gap: space.xxl },
  left: { flex: 1 },
  right: { flex: 1.15 },
  scrolled: { gap: space.lg, paddingBottom: space.xxl },
});
