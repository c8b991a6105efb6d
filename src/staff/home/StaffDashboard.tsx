import { useRouter } from 'expo-router';
import { Suspense, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isWaiting } from '#/api/read';
import { usePendingSummaries } from '#/courses/artifacts/queries';
import { useNow } from '#/platform/clock';
import { lazyView } from '#/platform/lazy-view';
import { AiCreditsNotice } from '#/review/credits/AiCreditsNotice';
import { peopleOn } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useInboxCount } from '#/scheduling/proposals/queries';
import { useLessonTodo } from '#/scheduling/todo/queries';
import { useCurrentUser } from '#/session/auth';
import { useCourses, usePeople } from '#/session/people/directory';
import { ROLE_LABEL } from '#/session/roles';
import { Banner, Later, Skeleton, Text } from '#/ui';
import { isoDate } from '#/ui/dates';
import { useFirstLoad } from '#/ui/first-load';
import { space, useWindowClass } from '#/ui/theme';
import { DailyBriefCard } from './DailyBriefCard';
import { DayPlan } from './day/DayPlan';
import { useStaffDay } from './day/queries';
import { daySummary } from './day/rules';
import { FreedSlots } from './FreedSlots';
import { HomeHeader } from './HomeHeader';
import { ToMarkList } from './marking/ToMarkList';
import { firstWaiting, waitingTitle, type HomeSheet, type StaffRole, type Waiting } from './rules';

/** As high as the banner is when all kinds wait: on two lines, on the narrowest phones on three. */
const bannerHeight = (width: number) => (width < 380 ? 72 : 54);

/** What waits for the person. A source that is not there, or not yet, counts as nothing. */
function useWaiting(): Waiting & { isCounting: boolean; isTodoWaiting: boolean } {
  const inbox = useInboxCount();
  const summaries = usePendingSummaries();
  const todo = useLessonTodo();
  return {
    requests: inbox.data?.pendingMyActionCount ?? 0,
    summaries: summaries.data?.length ?? 0,
    todo: todo.data,
    isCounting: [inbox, summaries, todo].some(isWaiting),
    isTodoWaiting: isWaiting(todo),
  };
}

// The sheets bring half of the app's staff side along, so the day shows before they have loaded.
const HomeSheets = lazyView(() => import('./HomeSheets'), 'HomeSheets');

type Props = { greeting: string; orgName: string | null; role: StaffRole };

/** What today holds for a member of staff, and what waits for them. */
export function StaffDashboard({ greeting, orgName, role }: Props) {
  const now = useNow();
  const router = useRouter();
  const { isAdmin } = useCurrentUser();
  const day = useStaffDay(now);
  const waiting = useWaiting();
  const [sheet, setSheet] = useState<HomeSheet | null>(null);
  const { todo } = waiting;
  const toMark = todo?.toMark.map(({ lesson }) => lesson) ?? [];
  const opened = sheet && 'lesson' in sheet ? sheet.lesson : null;
  const freed = todo?.freed ?? [];
  const { name } = usePeople([
    ...peopleOn([...day.lessons, day.later, ...toMark, opened]),
    ...freed.map(({ candidate }) => candidate?.studentId),
  ]);
  const courses = useCourses();
  // A lesson to mark may be called by its course, whose name takes it another line.
  const isTodoComing = useFirstLoad(waiting.isTodoWaiting || courses.isLoading);

  const openLesson = (lesson: ScheduledLesson) => setSheet({ kind: 'lesson', lesson });
  const begin = () => {
    const first = firstWaiting(waiting);
    if (first) setSheet(first);
    else router.dismissTo('/lessons');
  };

  const waits = waitingTitle(waiting);
  const minHeight = bannerHeight(useWindowClass().width);
  return (
    <View style={styles.column}>
      <HomeHeader greeting={greeting} now={now} summary={day.isLoaded && daySummary(day, isAdmin, now)} />
      {/* Its place is kept, or the day would move under the finger. */}
      {waits !== '' ? (
        <View style={{ minHeight, justifyContent: 'center' }}>
          <Banner icon="inbox" title={waits} action={{ label: 'Rozpatrz', onPress: begin }} />
        </View>
      ) : (
        waiting.isCounting && <Skeleton rows={1} height={minHeight} />
      )}
      <AiCreditsNotice />
      <DayPlan day={day} now={now} nameOf={name} onOpen={openLesson} />
      {!day.isFirstLoad && !isTodoComing && (
        <>
          {todo && (
            <ToMarkList
              items={todo.toMark}
              total={todo.toMarkTotal}
              next={todo.toMarkNext}
              nameOf={name}
              titleOf={courses.title}
              onOpen={openLesson}
              onAttendance={(lesson) => setSheet({ kind: 'attendance', lesson })}
            />
          )}
          <FreedSlots slots={freed} nameOf={name} />
          <DailyBriefCard date={isoDate(now)} hasLessons={day.own.length > 0} />
        </>
      )}
      <Text variant="caption" tone="muted2" align="center">
        {orgName ? `${orgName} · ${ROLE_LABEL[role]}` : ROLE_LABEL[role]}
      </Text>
      <Later wanted={sheet !== null}>
        <Suspense>
          <HomeSheets open={sheet} onClose={() => setSheet(null)} nameOf={name} />
        </Suspense>
      </Later>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: 760, alignSelf: 'center', gap: space.xl },
});
