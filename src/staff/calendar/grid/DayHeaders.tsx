import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { Text } from '#/ui';
import { DAY_SHORT, plural } from '#/ui/dates';
import { useTheme } from '#/ui/theme';
import type { Folding } from '../folding';
import { GUTTER, type DayRecord } from './geometry';

type Props = {
  records: readonly DayRecord[];
  columnWidth: number;
  today: number;
  /** Where they stand below the calendar's header. */
  place: Folding['below'];
  onHeight: (height: number) => void;
};

export function DayHeaders({ records, columnWidth, today, place, onHeight }: Props) {
  const { c } = useTheme();
  return (
    <Animated.View
      onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}
      style={[styles.row, { backgroundColor: c.bg, borderBottomColor: c.line }, place]}
    >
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
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    zIndex: 1,
    // A browser tells the height of the header above in whole pixels: lessons would show through the gap.
    top: -1,
    paddingTop: 1,
    left: 0,
    right: 0,
    flexDirection: 'row',
    paddingLeft: GUTTER,
    borderBottomWidth: 1,
  },
  day: { alignItems: 'center', gap: 2, paddingBottom: 6 },
  number: {
    minWidth: 26,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
  },
});
