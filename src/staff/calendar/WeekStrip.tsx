import { StyleSheet, View } from 'react-native';
import { Pressable, Text } from '#/ui';
import { DAY_SHORT, mondayOf } from '#/ui/dates';
import { radius, useTheme } from '#/ui/theme';
import { daysFrom } from './rules';

type Props = {
  anchor: Date;
  today: number;
  /** Midnights of the days on display. */
  shown: ReadonlySet<number>;
  /** Midnights of the days that have lessons. */
  busy: ReadonlySet<number>;
  onSelect: (day: Date) => void;
};

export function WeekStrip({ anchor, today, shown, busy, onSelect }: Props) {
  const { c } = useTheme();
  return (
    <View role="tablist" style={styles.row}>
      {daysFrom(mondayOf(anchor), 7).map((day) => {
        const time = day.getTime();
        const selected = shown.has(time);
        const name = DAY_SHORT[day.getDay()];
        return (
          <Pressable
            key={time}
            role="tab"
            aria-label={`${name} ${day.getDate()}`}
            aria-selected={selected}
            onPress={() => onSelect(day)}
            style={({ pressed }) => [
              styles.day,
              { backgroundColor: selected ? c.lime : pressed ? c.hover : 'transparent' },
            ]}
          >
            <Text
              variant="micro"
              upper
              tone="inherit"
              maxFontSizeMultiplier={1.2}
              style={{ color: selected ? c.limeInk : time === today ? c.accentFg : c.muted }}
            >
              {name}
            </Text>
            <Text
              variant="caption"
              tone="inherit"
              weight={selected ? 700 : 600}
              maxFontSizeMultiplier={1.2}
              style={{ color: selected ? c.limeInk : c.text }}
            >
              {day.getDate()}
            </Text>
            <View style={[styles.dot, busy.has(time) && { backgroundColor: selected ? c.limeInk : c.lesBd }]} />
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 4 },
  day: { flex: 1, height: 48, alignItems: 'center', justifyContent: 'center', borderRadius: radius.tile },
  dot: { width: 4, height: 4, borderRadius: 2 },
});
