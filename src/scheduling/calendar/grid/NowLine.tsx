import { StyleSheet, View } from 'react-native';
import { useNow } from '../../../platform/clock';
import { minuteOfDay } from '../../../ui/dates';
import { useTheme } from '../../../ui/theme';
import { topOf, type GridSize } from './geometry';

type Props = { column: number; size: GridSize };

export function NowLine({ column, size: { columnWidth, hourHeight } }: Props) {
  const { c, scheme } = useTheme();
  const color = { backgroundColor: scheme === 'dark' ? c.lime : c.accentFg };
  const top = topOf(minuteOfDay(useNow(60_000)), hourHeight);
  return (
    <View style={[styles.now, { top, left: column * columnWidth, width: columnWidth }]}>
      <View style={[styles.line, color]} />
      <View style={[styles.dot, color]} />
    </View>
  );
}

const styles = StyleSheet.create({
  now: { position: 'absolute', height: 2, pointerEvents: 'none' },
  // Faint, so that it doesn't strike out the name of the lesson that is on.
  line: { height: 2, opacity: 0.45 },
  dot: { position: 'absolute', left: -4, top: -3, width: 8, height: 8, borderRadius: 4 },
});
