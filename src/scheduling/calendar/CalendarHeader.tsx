/*
 * Draws the controls above the calendar: the title with its way back to today, paging, the choice
 * of view, the filters and a banner for waiting requests. It holds no state of its own; what is
 * chosen goes out through the callbacks, and the new days, mode and filters come back as props.
 * The set of shown days decides both how today is offered and what the week strip marks.
 */
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Banner, Button, ChoiceChip, FilterChips, IconButton, Segmented, Text } from '../../ui';
import { plural } from '../../ui/dates';
import { space, useWindowClass } from '../../ui/theme';
import type { ScheduledLesson } from '../lessons/types';
import { busyDays, titleOf, type CalendarMode, type Teacher } from './rules';
import { WeekStrip } from './WeekStrip';

/**
 * The order here is the order on the control. The ids are the modes themselves, so onMode gets the
 * chosen id unchanged.
 */
const MODES: { id: CalendarMode; label: string }[] = [
  { id: 'day', label: 'Dzień' },
  { id: '3days', label: '3 dni' },
  { id: 'week', label: 'Tydzień' },
  { id: 'list', label: 'Lista' },
];

/**
 * Stands for "no teacher chosen" among the chips, which need an id. Choosing it finds no teacher
 * with that id, so onTeacher receives null.
 */
const EVERYONE = 'all';

type Props = {
  days: readonly Date[];
  /**
   * Needed only by the week strip, which appears in the day and 3-day views.
   */
  anchor: Date;
  /** Midnight. */
  today: number;
  /**
   * Used only to find the busy days of the week strip. CalendarScreen passes them unfiltered by
   * teacher, so the strip does not follow that choice.
   */
  lessons: readonly ScheduledLesson[];
  mode: CalendarMode;
  onMode: (mode: CalendarMode) => void;
  /**
   * Called both for a day picked on the strip and for the return to today.
   */
  onDay: (day: Date) => void;
  /** Turns to the next page (1) or the one before (−1). */
  onTurn: (pages: 1 | -1) => void;
  showCancelled: boolean;
  /**
   * Receives the wanted state, the opposite of the present showCancelled, and not a bare toggle.
   */
  onShowCancelled: (shown: boolean) => void;
  /** Empty where there is nobody to choose from. */
  teachers: readonly Teacher[];
  /**
   * Null means everyone, and the chip "Wszyscy" is then the selected one.
   */
  teacher: Teacher | null;
  onTeacher: (teacher: Teacher | null) => void;
  /**
   * The banner appears above zero, with the noun and verb in the Polish form for the number.
   */
  decisions: number;
  onDecisions: () => void;
  onAvailability: () => void;
  onCreate: () => void;
};

export function CalendarHeader(props: Props) {
  const { days, anchor, today, lessons, mode, onDay, showCancelled, teachers, teacher, decisions } = props;
  const { rail } = useWindowClass();
  // Dates are objects and a Set would compare them by identity, so their milliseconds are stored.
  // A day matches today only if it too is a midnight.
  const shown = new Set(days.map((day) => day.getTime()));
  // On a phone a title of more than 14 characters is set smaller and may take two lines; 14 itself
  // still fits the normal size on one.
  const title = titleOf(days);
  // A phone has little room beside the buttons.
  const isLong = !rail && title.length > 14;
  // Turns the milliseconds back into a Date, the form in which onDay takes a day.
  const goToday = () => onDay(new Date(today));

  return (
    <View style={[styles.header, { paddingTop: rail ? space.md : space.xs }]}>
      <View style={styles.row}>
        <Pressable role="button" aria-label="Wróć do dziś" onPress={goToday} style={styles.title}>
          {shown.has(today) && (
            <Text variant="micro" upper tone="accent">
              Dziś
            </Text>
          )}
          <Text
            variant={rail ? 'screen' : isLong ? 'caption' : 'section'}
            weight={600}
            tone="hi"
            numberOfLines={isLong ? 2 : 1}
          >
            {title}
          </Text>
        </Pressable>
        {!shown.has(today) && <Button size="sm" label="Dziś" onPress={goToday} />}
        <IconButton icon="chevronLeft" label="Wcześniej" onPress={() => props.onTurn(-1)} />
        <IconButton icon="chevronRight" label="Później" onPress={() => props.onTurn(1)} />
        <IconButton icon="clock" label="Dostępność" onPress={props.onAvailability} />
        <IconButton icon="plus" label="Nowa lekcja" primary onPress={props.onCreate} />
      </View>
      <Segmented items={MODES} value={mode} onChange={props.onMode} />
      {(mode === 'day' || mode === '3days') && (
        <WeekStrip anchor={anchor} today={today} shown={shown} busy={busyDays(lessons)} onSelect={onDay} />
      )}
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.filters}
        contentContainerStyle={styles.filterRow}
      >
        <ChoiceChip
          label="Pokaż odwołane"
          selected={showCancelled}
          onPress={() => props.onShowCancelled(!showCancelled)}
        />
        {teachers.length > 0 && (
          <FilterChips
            accessibilityLabel="Nauczyciel"
            items={[{ id: EVERYONE, label: 'Wszyscy' }, ...teachers.map(({ id, name }) => ({ id, label: name }))]}
            value={teacher?.id ?? EVERYONE}
            onChange={(id) => props.onTeacher(teachers.find((one) => one.id === id) ?? null)}
          />
        )}
      </ScrollView>
      {decisions > 0 && (
        <Banner
          tone="warn"
          icon="inbox"
          title={plural(decisions, 'prośba o termin czeka', 'prośby o termin czekają', 'próśb o termin czeka')}
          action={{ label: 'Rozpatrz', onPress: props.onDecisions }}
        />
      )}
    </View>
  );
}

/**
 * The filters' negative margin undoes the header's side padding, and the same padding inside the
 * scrolled row puts it back. At rest the first chip therefore lines up with the title, yet chips
 * can scroll to the window's edge. flexGrow 0 keeps the scroll view as low as its chips.
 */
const styles = StyleSheet.create({
  header: { gap: space.sm, paddingHorizontal: space.md, paddingBottom: space.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  title: { flex: 1, minHeight: 44, justifyContent: 'center' },
  // Many teachers scroll to the side, up to the edges of the window.
  filters: { flexGrow: 0, marginHorizontal: -space.md },
  filterRow: { gap: space.sm, paddingHorizontal: space.md },
});
