/*
 * Decides what the learn tab shows. Staff get a notice; a student gets the chosen course, a
 * placeholder, an error or a word that there is no course. Once a course id is known, the course
 * screen reads the course and shares the result with today's part, the path and the sheets. The
 * window class then picks between two columns and a single list, both built from the same pieces.
 */
import { Suspense, useState } from 'react';
import { View, ScrollView, StyleSheet } from 'react-native';
import { lazyView } from '#/platform/lazy-view';
import { useCurrentUser } from '#/session/auth';
import { EmptyState, ErrorState, Screen, Skeleton, Card, Later, Refresh } from '#/ui';
import { space, useWindowClass } from '#/ui/theme';
import { useMyPracticeCourses, type MyPracticeCourses } from '../course/queries';
import { NO_COURSE } from '../course/rules';
import { useHomeworkSheet } from '../homework/queries';
import { StreakSummary } from '../practice/StreakSummary';
import { ReminderSettings } from '../reminder/ReminderSettings';
import { StaffLearnNotice } from '../StaffLearnNotice';
import { useTestStart } from '../tests/start';
import { LearnHeroSkeleton } from './LearnHero';
import type { LearnSheet } from './LearnSheets';
import { Now } from './Now';
import { useOpenNode } from './path/open-node';
import { PathFooter } from './path/PathFooter';
import { PathList } from './path/PathList';
import { useLearnCourse, useLearnRefresh } from './queries';

// The sheets bring forms, files and the recorder along. The course shows before they are there.
const LearnSheets = lazyView(() => import('./LearnSheets'), 'LearnSheets');

/**
 * Applies to the single-column screens; the two-column layout does not use it.
 */
const MAX_WIDTH = 720;

/**
 * The choice is made above `LearnScreen`, so none of the student's course hooks run for staff.
 */
export const LearnTab = () => (useCurrentUser().isStaff ? <StaffLearnNotice /> : <LearnScreen />);

/** Where a student learns: the course at hand, or why there is none. */
function LearnScreen() {
  const mine = useMyPracticeCourses();
  const { courseId, isLoading, isError, refetch } = mine;
  // This comes before the loading and error checks: with a course id at hand, the course stays on
  // screen even if a later read of the list is slow or fails. It also gives `CourseScreen` an id
  // that is never missing.
  if (courseId) return <CourseScreen mine={mine} courseId={courseId} />;
  if (isLoading) {
    return (
      <Screen maxWidth={MAX_WIDTH}>
        <View style={{ gap: space.lg, paddingTop: space.md }}>
          <Skeleton rows={1} height={48} />
          <LearnHeroSkeleton />
          <Skeleton rows={3} height={72} />
        </View>
      </Screen>
    );
  }
  // Reached with no course and nothing loading, so what is left is a failed read or a student
  // without courses. Pulling down reads the list again in both cases.
  return (
    <Screen title="Nauka" maxWidth={MAX_WIDTH} onRefresh={refetch}>
      {isError ? (
        <ErrorState message="Nie udało się pobrać Twoich kursów." onRetry={() => void refetch()} />
      ) : (
        <EmptyState {...NO_COURSE} />
      )}
    </Screen>
  );
}

/** One course: what to do now, and the whole way through it. */
function CourseScreen({ mine, courseId }: { mine: MyPracticeCourses; courseId: string }) {
  const { cls } = useWindowClass();
  // Changing the course does not mount this component anew, so an open sheet stays open until
  // something closes it. Only the path has the course in its key and starts over.
  const [sheet, setSheet] = useState<LearnSheet | null>(null);
  const learn = useLearnCourse(mine);
  // Both hooks are called here and not in the sheets, because their sheets are also opened from
  // today's part and from the path, before the lazy code has to be there.
  const task = useHomeworkSheet(learn.homework.items);
  const test = useTestStart();
  const openNode = useOpenNode(courseId, learn, test);
  const refresh = useLearnRefresh(mine, learn);

  // Made once for both layouts: it heads the left column in a wide window and is the list's header
  // in a narrow one.
  const now = <Now mine={mine} learn={learn} courseId={courseId} onOpen={setSheet} onTask={task.open} />;
  // The condition also looks at `task` and `test`, since a link or a path row can open those while
  // `sheet` is still null.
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

  // The streak and the reminder settings wait for the first load, during which today's part shows
  // placeholders of its own. The streak also needs a gamified course with a loaded overview, while
  // the reminder needs neither.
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
            {!learn.isFirstLoad && (
              <>
                {learn.isGamified && learn.overview.data && (
                  <Card>
                    <StreakSummary overview={learn.overview.data} />
                  </Card>
                )}
                <ReminderSettings />
              </>
            )}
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
  // Used only in the single list. The wide layout shows the reminder settings directly in its left
  // column, while here the footer opens them as a sheet.
  const footer = (
    <PathFooter
      courseId={courseId}
      onReminder={() => setSheet('reminder')}
      onWithdrawal={() => setSheet('withdrawal')}
    />
  );
  // Pulling down is handled by the list here, as there is no scroll view around it. In the wide
  // layout the left column does that.
  return (
    <Screen layout="fixed" maxWidth={MAX_WIDTH}>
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
