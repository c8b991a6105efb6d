import { Children, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { Banner, ChoiceChip, FilterChips, Segmented } from '#/ui';
import { plural } from '#/ui/dates';
import { space, useWindowClass } from '#/ui/theme';
import { busyDays, type CalendarMode, type Teacher } from './rules';
import { WeekStrip } from './WeekStrip';

const MODES: { id: CalendarMode; label: string }[] = [
  { id: 'day', label: 'Dzień' },
  { id: '3days', label: '3 dni' },
  { id: 'week', label: 'Tydzień' },
  { id: 'list', label: 'Lista' },
];

const EVERYONE = 'all';

type Props = {
  /** The days on display. */
  days: readonly Date[];
  anchor: Date;
  /** Midnight. */
  today: number;
  lessons: readonly ScheduledLesson[];
  mode: CalendarMode;
  onMode: (mode: CalendarMode) => void;
  onDay: (day: Date) => void;
  showCancelled: boolean;
  onShowCancelled: (shown: boolean) => void;
  /** Empty where there is nobody to choose from. */
  teachers: readonly Teacher[];
  teacher: Teacher | null;
  onTeacher: (teacher: Teacher | null) => void;
  decisions: number;
  onDecisions: () => void;
};

/** Which days and lessons the calendar shows, and what waits for a decision. */
export function CalendarHeader(props: Props) {
  const { days, anchor, today, lessons, mode, onDay, showCancelled, teachers, teacher, decisions } = props;
  const shown = new Set(days.map((day) => day.getTime()));

  return (
    <HeaderRows>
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
    </HeaderRows>
  );
}

/** One above the other; in a low window side by side, as far as they fit. */
function HeaderRows({ children }: { children: ReactNode }) {
  const { isLow } = useWindowClass();
  return (
    <View style={[styles.rows, isLow && styles.low]}>
      {Children.map(children, (row) => (row ? <View style={isLow && styles.beside}>{row}</View> : null))}
    </View>
  );
}

const styles = StyleSheet.create({
  // Many teachers scroll to the side, up to the edges of the window.
  filters: { flexGrow: 0, marginHorizontal: -space.md },
  filterRow: { gap: space.sm, paddingHorizontal: space.md },
  rows: { gap: space.sm, paddingTop: space.xs, paddingHorizontal: space.md, paddingBottom: space.sm },
  low: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  beside: { flexGrow: 1, flexShrink: 1, flexBasis: 270 },
});
