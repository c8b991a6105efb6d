import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { byStart } from '#/scheduling/terms/rules';
import { Button, EmptyState, LongList, Text, type LongListRef } from '#/ui';
import { addDays, plural, relativeDayLabel } from '#/ui/dates';
import { space } from '#/ui/theme';
import { AgendaLesson } from './AgendaLesson';
import { useStandstill, type Folding } from './folding';

/** The list is flat, so that only the rows in view are drawn. */
type AgendaRow =
  | { kind: 'day'; day: Date; count: number }
  | { kind: 'lesson'; lesson: ScheduledLesson; isFirst: boolean; isLast: boolean };

/** Days without lessons are left out. */
const agendaRows = (days: readonly Date[], lessons: readonly ScheduledLesson[]): AgendaRow[] =>
  days.flatMap((day): AgendaRow[] => {
    const end = addDays(day, 1);
    const held = lessons.filter(({ startsAt }) => new Date(startsAt) >= day && new Date(startsAt) < end).sort(byStart);
    if (held.length === 0) return [];
    return [
      { kind: 'day', day, count: held.length },
      ...held.map((lesson, index) => ({
        kind: 'lesson' as const,
        lesson,
        isFirst: index === 0,
        isLast: index === held.length - 1,
      })),
    ];
  });

type Props = {
  days: readonly Date[];
  lessons: readonly ScheduledLesson[];
  /** Midnight. */
  today: number;
  folding: Folding;
  nameOf: (lesson: ScheduledLesson) => string;
  colorOf: (lesson: ScheduledLesson) => string | undefined;
  onSelect: (lesson: ScheduledLesson) => void;
  onCreate: () => void;
};

export function AgendaList({ days, lessons, today, folding, nameOf, colorOf, onSelect, onCreate }: Props) {
  const rows = agendaRows(days, lessons);
  const week = days[0]?.getTime();
  const list = useRef<LongListRef<AgendaRow>>(null);
  useStandstill(folding, (offset) => list.current?.scrollToOffset({ offset, animated: false }));
  // A week with few lessons doesn't scroll, so nothing else would bring the header back.
  const unfold = useEffectEvent(folding.unfold);
  useEffect(() => {
    if (week) unfold();
  }, [week]);

  if (rows.length === 0) {
    return (
      <View style={{ paddingTop: folding.room }}>
        <EmptyState
          title="Brak lekcji w tym tygodniu."
          action={<Button label="Nowa lekcja" icon="plus" variant="primary" onPress={onCreate} />}
        />
      </View>
    );
  }
  const ahead = rows.findIndex((row) => row.kind === 'day' && row.day.getTime() >= today);
  return (
    <View {...folding.hands} style={styles.list}>
      <LongList
        key={week}
        ref={list}
        data={rows}
        initialScrollIndex={Math.max(0, ahead)}
        // Below the header, and clear of the border of the day above.
        initialScrollIndexParams={{ viewOffset: 4 - folding.room }}
        onScroll={({ nativeEvent }) => folding.scroll(nativeEvent.contentOffset.y)}
        keyExtractor={(row) => (row.kind === 'day' ? String(row.day.getTime()) : row.lesson.id)}
        getItemType={({ kind }) => kind}
        contentContainerStyle={[styles.content, { paddingTop: folding.room }]}
        renderItem={({ item: row }) =>
          row.kind === 'day' ? (
            <DayHeading row={row} today={today} />
          ) : (
            <AgendaLesson {...row} name={nameOf(row.lesson)} color={colorOf(row.lesson)} onSelect={onSelect} />
          )
        }
      />
    </View>
  );
}

function DayHeading({ row: { day, count }, today }: { row: AgendaRow & { kind: 'day' }; today: number }) {
  return (
    <View style={styles.heading}>
      <Text
        variant="label"
        upper
        tone={day.getTime() === today ? 'accent' : 'muted'}
        role="heading"
        aria-level={2}
        style={styles.day}
      >
        {relativeDayLabel(day, today)}
      </Text>
      <Text variant="caption" tone="muted" style={styles.count}>
        {plural(count, 'lekcja', 'lekcje', 'lekcji')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { paddingHorizontal: space.md, paddingBottom: space.xxl },
  heading: { flexDirection: 'row', alignItems: 'center', gap: space.sm, paddingTop: space.md, paddingBottom: 6 },
  day: { flexShrink: 1 },
  count: { flexShrink: 0 },
});
