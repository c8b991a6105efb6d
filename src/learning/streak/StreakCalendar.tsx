import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useNow } from '#/platform/clock';
import { Text } from '#/ui';
import { useTheme, type Palette } from '#/ui/theme';
import { streakGrid, type StreakCell } from '../practice/streak';

const WEEKDAYS = ['pn', 'wt', 'śr', 'cz', 'pt', 'sb', 'nd'];

function colorsOf(c: Palette, { value, today }: StreakCell): ViewStyle {
  const look: ViewStyle =
    value === null
      ? { borderColor: c.line, borderStyle: 'dashed' }
      : value
        ? { backgroundColor: c.flame, borderColor: c.flame }
        : { backgroundColor: c.fill, borderColor: c.line };
  return today ? { ...look, borderColor: c.textHi, borderWidth: 2 } : look;
}

/** Five weeks of learning, day by day: `days` are the last 35, today at the end. */
export function StreakCalendar({ days }: { days: readonly boolean[] }) {
  const { c } = useTheme();
  const learnt = days.filter(Boolean).length;
  return (
    <View accessible role="img" aria-label={`Dni z nauką w ostatnich 5 tygodniach: ${learnt} z 35`} style={styles.grid}>
      <View style={styles.week}>
        {WEEKDAYS.map((day) => (
          <Text key={day} variant="label" tone="muted3" align="center" style={styles.column}>
            {day}
          </Text>
        ))}
      </View>
      {streakGrid(days, useNow()).map((week, index) => (
        <View key={index} style={styles.week}>
          {week.map((cell, day) => (
            <View key={WEEKDAYS[day]} style={[styles.column, styles.cell, colorsOf(c, cell)]} />
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { gap: 5 },
  week: { flexDirection: 'row', gap: 5 },
  column: { flex: 1 },
  cell: { height: 22, borderWidth: 1, borderRadius: 6 },
});
