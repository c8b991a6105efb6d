/*
 * Draws a line with a dot across one day's column at the height of the present time, which it
 * reads from the clock itself.
 */
import { StyleSheet, View } from 'react-native';
import { useNow } from '../../../platform/clock';
import { minuteOfDay } from '../../../ui/dates';
import { useTheme } from '../../../ui/theme';
import { topOf, type GridSize } from './geometry';

type Props = { column: number; size: GridSize };

/** Lies under the lessons: over them it would strike out a name, which means that the lesson is cancelled. */
export function NowLine({ column, size: { columnWidth, hourHeight } }: Props) {
  const { c, scheme } = useTheme();
  const color = { backgroundColor: scheme === 'dark' ? c.lime : c.accentFg };
  // Uses the same topOf as the rest of the grid, so 10:30 lies where minute 630 does.
  const top = topOf(minuteOfDay(useNow(60_000)), hourHeight);
  return (
    <View style={[styles.now, { top, left: column * columnWidth, width: columnWidth }]}>
      <View style={[styles.line, color]} />
      <View style={[styles.dot, color]} />
    </View>
  );
}

/**
 * The dot is 8 high on a line of 2, so top −3 centres it, and left −4 puts its middle on the
 * column's edge.
 */
const styles = StyleSheet.create({
  now: { position: 'absolute', height: 2, pointerEvents: 'none' },
  line: { height: 2 },
  dot: { position: 'absolute', left: -4, top: -3, width: 8, height: 8, borderRadius: 4 },
});
