import { StyleSheet, View } from 'react-native';
import { Text } from '#/ui';
import { hhmm } from '#/ui/dates';
import { useTheme } from '#/ui/theme';
import { GUTTER, topOf, type DayRecord, type GridSize } from './geometry';

const HOURS = Array.from({ length: 24 }, (_, hour) => hour);

/** The names of the hours beside the days. Lessons are read out with their times. */
export function HourLabels({ hourHeight }: { hourHeight: number }) {
  return (
    <View aria-hidden style={{ width: GUTTER }}>
      {HOURS.map((hour) => (
        <View key={hour} style={{ height: hourHeight }}>
          {hour > 0 && (
            <Text
              variant="label"
              tone="muted2"
              weight={500}
              align="right"
              maxFontSizeMultiplier={1}
              style={styles.label}
            >
              {hhmm(hour * 60)}
            </Text>
          )}
        </View>
      ))}
    </View>
  );
}

type Props = { records: readonly DayRecord[]; size: GridSize; today: number };

/** What lies under the lessons: today, duty hours, and a line for every hour across all of it. */
export function Hours({ records, size: { columnWidth, hourHeight }, today }: Props) {
  const { c } = useTheme();
  return (
    <View style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }]}>
      {records.map(({ day, duty }, column) => (
        <View
          key={day.getTime()}
          style={[
            styles.column,
            { left: column * columnWidth, width: columnWidth },
            day.getTime() === today && { backgroundColor: c.todayCol },
          ]}
        >
          {duty.map(({ from, to }) => (
            <View
              key={from}
              style={[
                styles.duty,
                { top: topOf(from, hourHeight), height: topOf(to - from, hourHeight), backgroundColor: c.avail },
              ]}
            />
          ))}
        </View>
      ))}
      {HOURS.map((hour) => (
        <View key={hour} style={[styles.line, { top: hour * hourHeight, backgroundColor: c.line }]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  label: { paddingRight: 6, marginTop: -7 },
  column: { position: 'absolute', top: 0, bottom: 0 },
  duty: { position: 'absolute', left: 0, right: 0 },
  line: { position: 'absolute', left: 0, right: 0, height: 1 },
});
