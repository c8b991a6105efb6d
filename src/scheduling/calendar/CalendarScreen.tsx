/*
 * Runs the calendar screen: it keeps the view mode, the anchor day, the teacher filter and the
 * open sheets, and hands them to the header, the list or grid, and the sheets. The mode and anchor
 * decide which days and lessons useCalendarData returns. Taps, drops and the create button all end
 * in one change to the sheets' state. A request from a link first moves the anchor, then waits for
 * the lessons of those days before it opens one.
 */
import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';
import { useNow } from '../../platform/clock';
import { useCurrentUser } from '../../session/auth';
import { Banner, ErrorState, SafeAreaView, Skeleton } from '../../ui';
import { instructorColors } from '../../ui/colors';
import { addDays, nextFullHour, startOfDay } from '../../ui/dates';
import { space, useTheme, useWindowClass } from '../../ui/theme';
import type { ScheduledLesson } from '../lessons/types';
import { useInboxCount } from '../proposals/queries';
import { AgendaList } from './agenda/AgendaList';
import { CalendarHeader } from './CalendarHeader';
import { ALL_CLOSED, CalendarSheets, type OpenSheets } from './CalendarSheets';
import { CalendarGrid } from './grid/CalendarGrid';
import { useCalendarRequests } from './links';
import { useCalendarData, useShowCancelled } from './queries';
import { DEFAULT_MODE, initialMinute, PAGE_DAYS, studentLabel, teachersOf, withTeacher, type Teacher } from './rules';

export function CalendarScreen() {
  const { uid, isAdmin } = useCurrentUser();
  const { scheme } = useTheme();
  const { cls, rail } = useWindowClass();
  // Kept as a number so that it can be compared by value with other midnights.
  const today = startOfDay(useNow()).getTime();

  // The mode is stored with the window class it was chosen for, which is how a change of class is
  // noticed.
  const [view, setView] = useState({ cls, mode: DEFAULT_MODE[cls] });
  // Setting state during render makes React render again at once, before the children see the old
  // mode. A change of window class thus drops the user's choice for that class's default. The
  // comparison is what ends the repetition.
  if (view.cls !== cls) setView({ cls, mode: DEFAULT_MODE[cls] });
  const { mode } = view;
  // The function form reads the clock on the first render only, so the anchor stays put when
  // midnight passes while today moves on.
  const [anchor, setAnchor] = useState(() => startOfDay(new Date()));
  const [showCancelled, setShowCancelled] = useShowCancelled(uid);
  const [teacher, setTeacher] = useState<Teacher | null>(null);
  const [sheets, setSheets] = useState(ALL_CLOSED);
  // The start, in milliseconds, of a lesson that a link asked for and that has not been found yet.
  const [wantedStart, setWantedStart] = useState<number | null>(null);

  const data = useCalendarData(mode, anchor, useIsFocused(), showCancelled);
  const { days, lessons, templates, timeOff, nameOf, instructorIds, refetch } = data;
  // Zero while the count is missing, which keeps the header's banner away.
  const decisions = useInboxCount().data?.pendingMyActionCount ?? 0;

  // Merges into the latest state, so two calls in one handler, such as inbox and availability
  // below, both take effect.
  const show = (change: Partial<OpenSheets>) => setSheets((now) => ({ ...now, ...change }));
  // Clears dropStart explicitly: after an earlier drop the merge would otherwise keep that time
  // and attach it to the lesson just tapped.
  const select = (lesson: ScheduledLesson) => show({ lesson, dropStart: undefined });
  const plan = (start: Date) => show({ planned: { start } });
  // Moves the anchor by whole pages. With a page of 7 days, −1 goes back 7 days.
  const turn = (pages: 1 | -1) => setAnchor((day) => addDays(day, pages * PAGE_DAYS[mode]));

  useCalendarRequests(({ inbox, availability, at }) => {
    if (inbox) show({ inbox: true });
    if (availability) show({ availability: true });
    // A missing time becomes NaN on purpose, since new Date(null) would be a valid date in 1970.
    // Missing and unreadable times both stop at the check below, after the sheets have been
    // handled.
    const start = new Date(at || Number.NaN);
    if (Number.isNaN(start.getTime())) return;
    // The anchor is set so that the wanted day gets loaded; the lesson itself is looked up below,
    // during a later render.
    setAnchor(startOfDay(start));
    setWantedStart(start.getTime());
  });
  // Runs while rendering and repeats until the lesson turns up or loading has ended.
  if (wantedStart !== null) {
    // Compares instants and not strings, so the same time written with another offset still
    // matches. Cancelled lessons are passed over, as another lesson may stand at the same time.
    const wanted = lessons.find(
      ({ startsAt, status }) => Date.parse(startsAt) === wantedStart && status !== 'CANCELLED',
    );
    if (wanted) select(wanted);
    // Clearing the wish is what stops the loop of renders that select would otherwise cause. While
    // data is still on its way the wish stays, because the lesson may yet arrive.
    if (wanted || !(data.isLoading || data.isFetching)) setWantedStart(null);
  }

  const severalTeach = instructorIds.length > 1;
  // Only the list and the grid get this filtered set. The header and the sheets receive all the
  // lessons.
  const shownLessons = teacher ? lessons.filter(({ instructorId }) => instructorId === teacher.id) : lessons;
  // Adds the teacher's name only where it tells something: several people teach, no single teacher
  // is chosen, and the lesson is not the user's own.
  const labelOf = (lesson: ScheduledLesson) => {
    const label = studentLabel(lesson, nameOf);
    const isForeign = severalTeach && !teacher && lesson.instructorId !== uid;
    return isForeign ? withTeacher(label, nameOf(lesson.instructorId)) : label;
  };
  // With one teacher there is nothing to tell apart, so no colour is given.
  const colorOf = ({ instructorId }: ScheduledLesson) =>
    severalTeach ? instructorColors(instructorId, scheme === 'dark')?.bar : undefined;

  return (
    <SafeAreaView edges={rail ? ['top', 'right'] : ['top']} style={{ flex: 1 }}>
      <CalendarHeader
        days={days}
        anchor={anchor}
        today={today}
        lessons={lessons}
        mode={mode}
        onMode={(next) => setView({ cls, mode: next })}
        onDay={setAnchor}
        onTurn={turn}
        showCancelled={showCancelled}
        onShowCancelled={setShowCancelled}
        teachers={isAdmin ? teachersOf(instructorIds, teacher, nameOf) : []}
        teacher={teacher}
        onTeacher={setTeacher}
        decisions={decisions}
        onDecisions={() => show({ inbox: true })}
        onAvailability={() => show({ availability: true })}
        onCreate={() => plan(nextFullHour())}
      />
      {(data.isError || data.isStale) && (
        <View style={{ paddingHorizontal: space.md, paddingBottom: space.sm }}>
          {data.isError ? (
            <ErrorState compact message="Nie udało się pobrać lekcji." onRetry={refetch} />
          ) : (
            <Banner tone="warn" action={{ label: 'Spróbuj ponownie', onPress: refetch }}>
              Nie udało się odświeżyć, widać ostatnie dane.
            </Banner>
          )}
        </View>
      )}
      {mode === 'list' ? (
        data.isLoading ? (
          <View style={{ paddingHorizontal: space.md }}>
            <Skeleton rows={5} />
          </View>
        ) : (
          !data.isError && (
            <AgendaList
              days={days}
              lessons={shownLessons}
              today={today}
              nameOf={labelOf}
              colorOf={colorOf}
              onSelect={select}
              onCreate={() => plan(nextFullHour())}
            />
          )
        )
      ) : (
        <CalendarGrid
          days={days}
          today={today}
          lessons={shownLessons}
          timeOff={timeOff}
          templates={templates}
          initialMinute={initialMinute(days, templates, shownLessons)}
          showHeaders={mode !== 'day'}
          nameOf={labelOf}
          colorOf={colorOf}
          onSelect={select}
          onCreateAt={plan}
          onDrop={({ item, newStart }) => show({ lesson: item, dropStart: newStart })}
          onSwipe={turn}
        />
      )}
      <CalendarSheets sheets={sheets} show={show} lessons={lessons} nameOf={nameOf} />
    </SafeAreaView>
  );
}
