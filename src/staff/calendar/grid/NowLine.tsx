import { StyleSheet, View } from 'react-native';
import { useNow } from '../../../platform/clock';
import { minuteOfDay } from '../../../ui/dates';
import { useTheme } from '../../../ui/theme';
import { INSET, topOf, type GridSize } from './geometry';

type Props = { part: 'line' | 'dot'; column: number; size: GridSize };

/**
 * The line belongs under the lessons: over them it would strike out a name, which means that the lesson is cancelled.
 * Its dot belongs over them, so that the hour can be told during a lesson too.
 */
export function NowLine({ part, column, size: { columnWidth, hourHeight } }: Props) {
  const { c, scheme } = useTheme();
  const top = topOf(minuteOfDay(useNow(60_000)), hourHeight);
  const left = column * columnWidth;
  return (
    <View
      style={[
        styles.now,
        { backgroundColor: scheme === 'dark' ? c.lime : c.accentFg },
        part === 'line'
          ? { top, left, width: columnWidth - INSET, height: 2 }
          : [styles.dot, { top: top - 3, left: left - 4 }],
      ]}
    />
  );
}

const styles = StyleSheet.create({
  now: { position: 'absolute', pointerEvents: 'none' },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
