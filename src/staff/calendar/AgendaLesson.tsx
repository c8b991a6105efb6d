import { StyleSheet, View } from 'react-native';
import { useTimed } from '#/platform/clock';
import { tileState, tileStateLabel, type TileState } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useTopicLabels } from '#/scheduling/topics/queries';
import { Chip, Pressable, Text, type ChipTone } from '#/ui';
import { durationMin, fmtTime } from '#/ui/dates';
import { radius, space, useTheme, type ColorKey } from '#/ui/theme';
import { withoutTopic } from './tiles/rules';

type Look = { tone: ChipTone; bar?: ColorKey };

/** A lesson that is just planned has no chip; without a bar colour of its own, the row takes the teacher's. */
const LOOKS: Partial<Record<TileState, Look>> = {
  awaiting: { tone: 'warn', bar: 'warnBd' },
  proposal: { tone: 'warn', bar: 'warnBd' },
  moved: { tone: 'warn', bar: 'warnBd' },
  review: { tone: 'lime', bar: 'lime' },
  cancelled: { tone: 'danger', bar: 'dangerBd' },
  done: { tone: 'positive' },
  absent: { tone: 'muted' },
};

const chipLabel = (state: TileState, lesson: ScheduledLesson) =>
  state === 'awaiting' ? 'czeka' : tileStateLabel(state, lesson);

type Props = {
  lesson: ScheduledLesson;
  /** Of its day. */
  isFirst: boolean;
  isLast: boolean;
  name: string;
  color?: string;
  onSelect: (lesson: ScheduledLesson) => void;
};

export function AgendaLesson({ lesson, isFirst, isLast, name, color, onSelect }: Props) {
  const { c } = useTheme();
  const topicOf = useTopicLabels([lesson]);
  const state = useTimed((now) => tileState(lesson, now));
  const look = LOOKS[state];
  const isOff = state === 'cancelled' || state === 'absent';
  const time = fmtTime(lesson.startsAt);
  const chip = look && { label: chipLabel(state, lesson), tone: look.tone };

  return (
    <Pressable
      role="button"
      aria-label={`${time}, ${name}`}
      accessibilityValue={{ text: chip?.label }}
      onPress={() => onSelect(lesson)}
      style={({ pressed }) => [
        styles.row,
        {
          backgroundColor: pressed ? c.hover : c.surface,
          borderColor: c.border,
          borderTopColor: isFirst ? c.border : c.line,
        },
        isFirst && styles.first,
        isLast && styles.last,
      ]}
    >
      <View style={styles.time}>
        <Text variant="row" tone="hi">
          {time}
        </Text>
        <Text variant="label" tone="muted" weight={400}>
          {`${durationMin(lesson)} min`}
        </Text>
      </View>
      <View style={[styles.bar, { backgroundColor: look?.bar ? c[look.bar] : (color ?? c.lesBd) }]} />
      <View style={styles.texts}>
        <View style={styles.names}>
          <Text
            variant="row"
            tone={isOff ? 'muted' : 'text'}
            numberOfLines={1}
            style={state === 'cancelled' && styles.struck}
          >
            {name}
          </Text>
          <Text variant="caption" tone="muted" numberOfLines={1}>
            {topicOf(lesson) || withoutTopic(lesson)}
          </Text>
        </View>
        {chip && <Chip {...chip} />}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 56,
    paddingVertical: space.sm,
    paddingHorizontal: space.md,
    borderTopWidth: 1,
    borderLeftWidth: 1,
    borderRightWidth: 1,
  },
  first: { borderTopLeftRadius: radius.card, borderTopRightRadius: radius.card },
  last: { borderBottomWidth: 1, borderBottomLeftRadius: radius.card, borderBottomRightRadius: radius.card },
  time: { minWidth: 48 },
  bar: { alignSelf: 'stretch', width: 3, borderRadius: 2 },
  // The chip goes below where it would leave too little of the name.
  texts: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm, rowGap: space.xs },
  names: { flexGrow: 1, flexBasis: 120 },
  struck: { textDecorationLine: 'line-through' },
});
