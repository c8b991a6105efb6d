import { useIsFocused } from 'expo-router';
import { useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View, type ViewInstance } from 'react-native';
import Animated from 'react-native-reanimated';
import { useNow } from '#/platform/clock';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useLessonsRequests } from '#/scheduling/links';
import { useInboxCount } from '#/scheduling/proposals/queries';
import { useCurrentUser } from '#/session/auth';
import { Later, SafeAreaView } from '#/ui';
import { addDays, nextFullHour, startOfDay } from '#/ui/dates';
import { useTheme, useWindowClass } from '#/ui/theme';
import { CalendarBody } from './CalendarBody';
import { CalendarHeader } from './CalendarHeader';
import { ALL_CLOSED, CalendarSheets, type OpenSheets } from './CalendarSheets';
import { useFolding } from './folding';
import { LoadState } from './LoadState';
import { useCalendarData, useShowCancelled } from './queries';
import { DEFAULT_MODE, PAGE_DAYS, teachersOf, type Teacher } from './rules';
import { TitleBar } from './TitleBar';

export function CalendarScreen() {
  const { uid, isAdmin } = useCurrentUser();
  const { c } = useTheme();
  const { cls, rail, isLow } = useWindowClass();
  const folding = useFolding(!rail || isLow);
  const today = startOfDay(useNow()).getTime();

  const [view, setView] = useState({ cls, mode: DEFAULT_MODE[cls] });
  if (view.cls !== cls) setView({ cls, mode: DEFAULT_MODE[cls] });
  const { mode } = view;
  // Measured before the days below are drawn, so that they needn't move afterwards.
  const header = useRef<ViewInstance>(null);
  useLayoutEffect(() => folding.measure(header.current?.getBoundingClientRect().height ?? 0));
  // Null means today, also after midnight.
  const [chosenDay, setChosenDay] = useState<Date | null>(null);
  const anchor = chosenDay ?? new Date(today);
  const setAnchor = (day: Date) => setChosenDay(day.getTime() === today ? null : day);
  const [showCancelled, setShowCancelled] = useShowCancelled(uid);
  const [teacher, setTeacher] = useState<Teacher | null>(null);
  const [sheets, setSheets] = useState(ALL_CLOSED);
  const [wantedStart, setWantedStart] = useState<number | null>(null);

  const isShown = useIsFocused();
  const data = useCalendarData(mode, anchor, isShown, showCancelled);
  const { days, lessons, nameOf, instructorIds } = data;
  const decisions = useInboxCount().data?.pendingMyActionCount ?? 0;

  const show = (change: Partial<OpenSheets>) => setSheets((now) => ({ ...now, ...change }));
  const select = (lesson: ScheduledLesson) => show({ lesson });
  const plan = (start: Date) => show({ planned: { start } });
  const turn = (pages: 1 | -1) => setAnchor(addDays(anchor, pages * PAGE_DAYS[mode]));

  useLessonsRequests(({ inbox, availability, at }) => {
    if (inbox) show({ inbox: true });
    if (availability) show({ availability: true });
    const start = new Date(at || Number.NaN);
    if (Number.isNaN(start.getTime())) return;
    setAnchor(startOfDay(start));
    setWantedStart(start.getTime());
  });
  if (wantedStart !== null) {
    const wanted = lessons.find(
      ({ startsAt, status }) => Date.parse(startsAt) === wantedStart && status !== 'CANCELLED',
    );
    if (wanted) select(wanted);
    if (wanted || (isShown && !(data.isLoading || data.isFetching))) setWantedStart(null);
  }

  return (
    <SafeAreaView style={{ flex: 1 }}>
      <TitleBar
        days={days}
        hasToday={days.some((day) => day.getTime() === today)}
        onToday={() => setChosenDay(null)}
        onTurn={turn}
        onAvailability={() => show({ availability: true })}
        onCreate={() => plan(nextFullHour())}
      />
      <View style={{ flex: 1 }}>
        <Animated.View
          ref={header}
          onLayout={({ nativeEvent }) => folding.measure(nativeEvent.layout.height)}
          onFocus={folding.unfold}
          style={[styles.header, { backgroundColor: c.bg }, folding.header]}
        >
          <CalendarHeader
            days={days}
            anchor={anchor}
            today={today}
            lessons={lessons}
            mode={mode}
            onMode={(next) => setView({ cls, mode: next })}
            onDay={setAnchor}
            showCancelled={showCancelled}
            onShowCancelled={setShowCancelled}
            teachers={isAdmin ? teachersOf(instructorIds, teacher, nameOf) : []}
            teacher={teacher}
            onTeacher={setTeacher}
            decisions={decisions}
            onDecisions={() => show({ inbox: true })}
          />
          <LoadState data={data} isList={mode === 'list'} />
        </Animated.View>
        <CalendarBody
          data={data}
          mode={mode}
          folding={folding}
          today={today}
          teacher={teacher}
          onSelect={select}
          onPlan={plan}
          onTurn={turn}
        />
      </View>
      <Later wanted={sheets !== ALL_CLOSED}>
        <CalendarSheets sheets={sheets} show={show} lessons={lessons} nameOf={nameOf} />
      </Later>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({ header: { position: 'absolute', zIndex: 1, top: 0, left: 0, right: 0 } });
