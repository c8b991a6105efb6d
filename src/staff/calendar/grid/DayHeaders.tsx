import { StyleSheet, View } from 'react-native';
import { Text } from '#/ui';
import { DAY_SHORT, plural } from '#/ui/dates';
import { useTheme } from '#/ui/theme';
import { GUTTER, type DayRecord } from './geometry';

type Props = { records: readonly DayRecord[]; columnWidth: number; today: number };

export function DayHeaders({ records, columnWidth, today }: Props) {
  const { c } = useTheme();
  return (
    <View style={[styles.row, { borderBottomColor: c.line }]}>
      {records.map(({ day, placed }) => {
        const isToday = day.getTime() === today;
        const name = DAY_SHORT[day.getDay()];
        const count = placed.filter(({ item }) => item.status !== 'CANCELLED').length;
        return (
          <View
            key={day.getTime()}
            accessible
            role="heading"
            aria-label={`${name} ${day.getDate()}, ${plural(count, 'lekcja', 'lekcje', 'lekcji')}`}
            style={[styles.day, { width: columnWidth }]}
          >
            <Text variant="micro" upper tone={isToday ? 'accent' : 'muted'} maxFontSizeMultiplier={1.2}>
              {name}
            </Text>
            <View style={[styles.number, isToday && { backgroundColor: c.lime }]}>
              <Text
                variant="caption"
                tone="inherit"
                weight={isToday ? 700 : 500}
                maxFontSizeMultiplier={1.2}
                style={{ fontSize: 14, color: isToday ? c.limeInk : c.text }}
              >
                {day.getDate()}
              </Text>
            </View>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingLeft: GUTTER, borderBottomWidth: 1 },
  day: { alignItems: 'center', gap: 2, paddingBottom: 6 },
  number: {
    minWidth: 26,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
  },
});
