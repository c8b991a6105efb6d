import { StyleSheet, View } from 'react-native';
import { useNow } from '#/platform/clock';
import { minuteOfDay } from '#/ui/dates';
import { useTheme } from '#/ui/theme';
import { INSET, topOf, type GridSize } from './geometry';

type Props = { part: 'line' | 'dot'; column: number; size: GridSize };

/** The present time in today's column: a line under the lessons, and a dot over them. */
export function NowLine({ part, column, size: { columnWidth, hourHeight } }: Props) {
  const { top, ink } = useNowMark(hourHeight);
  const left = column * columnWidth;
  return (
    <View
      style={[
        styles.now,
        { backgroundColor: ink },
        part === 'line'
          ? { top, left, width: columnWidth - INSET, height: 2 }
          : [styles.dot, { top: top - 3, left: left - 4 }],
      ]}
    />
  );
}

/**
 * The same line where a lesson of today covers it. It belongs between the tile and its texts: across a name it would
 * strike that out, which means that the lesson is cancelled.
 */
export function NowInTile({
  tileTop,
  tileHeight,
  hourHeight,
}: {
  tileTop: number;
  tileHeight: number;
  hourHeight: number;
}) {
  const { top, ink } = useNowMark(hourHeight);
  if (top < tileTop || top > tileTop + tileHeight) return null;
  return <View style={[styles.now, styles.across, { top: top - tileTop, backgroundColor: ink }]} />;
}

function useNowMark(hourHeight: number) {
  const { c, scheme } = useTheme();
  return {
    top: topOf(minuteOfDay(useNow(60_000)), hourHeight),
    ink: scheme === 'dark' ? c.lime : c.accentFg,
  };
}

const styles = StyleSheet.create({
  now: { position: 'absolute', pointerEvents: 'none' },
  across: { left: 0, right: 0, height: 2 },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
