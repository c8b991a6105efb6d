import { StyleSheet, View } from 'react-native';
import { DAY_LABELS, type DutyPattern } from '#/scheduling/availability/duty-hours';
import { Pressable, Text } from '#/ui';
import { DAY_SHORT } from '#/ui/dates';
import { radius, useTheme } from '#/ui/theme';

type Props = { pattern: DutyPattern; day: number; onDay: (day: number) => void };

/** The week in one row, a dot under each day that has duty hours. */
export function DayPicker({ pattern, day, onDay }: Props) {
  const { c } = useTheme();
  return (
    <View role="radiogroup" aria-label="Dzień tygodnia" style={styles.week}>
      {[...pattern].map(([one, blocks]) => {
        const isChosen = one === day;
        const hasDuty = blocks.length > 0;
        return (
          <Pressable
            key={one}
            role="radio"
            aria-label={hasDuty ? `${DAY_LABELS[one]}, jest dyżur` : DAY_LABELS[one]}
            aria-checked={isChosen}
            onPress={() => onDay(one)}
            style={[
              styles.day,
              { borderColor: isChosen ? c.lesBd : c.border, backgroundColor: isChosen ? c.infoBg : c.fill },
            ]}
          >
            <Text variant="caption" tone={isChosen ? 'info' : 'text2'} weight={isChosen ? 700 : 500} numberOfLines={1}>
              {DAY_SHORT[one % 7]}
            </Text>
            <View style={[styles.dot, { backgroundColor: hasDuty ? c.accentFg : 'transparent' }]} />
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  week: { flexDirection: 'row', gap: 4 },
  day: {
    flex: 1,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    borderWidth: 1,
    borderRadius: radius.field,
  },
  dot: { width: 5, height: 5, borderRadius: 3 },
});
