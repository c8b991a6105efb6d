import { StyleSheet, View, type PressableProps } from 'react-native';
import { useTimed } from '#/platform/clock';
import { useTextScale } from '#/platform/reading/font-scale';
import { tileState } from '#/scheduling/lessons/state';
import { Pressable, Text } from '#/ui';
import { font, radius, useTheme } from '#/ui/theme';
import { NowInTile } from '../grid/NowLine';
import { isHourOnly, LINE, TILE_LOOKS, tileLines, type TileContent } from './rules';

/** Room in a tile is scarce: its texts follow the reader's font size less far than others. */
export const TILE_FONT_SCALE = 1.3;

/** Keeps lessons that follow each other apart. */
const GAP = 2;

type Props = TileContent & {
  left?: number;
  top?: number;
  /** The teacher's colour, where several teach. */
  color?: string;
  dragging?: boolean;
  /** Of today's tiles, which show the present time. */
  hourHeight?: number;
  /** Makes the tile a button, which needs a name to be read out. */
  onPress?: PressableProps['onPress'];
  onPressIn?: PressableProps['onPressIn'];
  label?: string;
};

// Each prop is named: an object for the rest would be new each time, and have hundreds of tiles drawn again.
export function LessonTile({
  lesson,
  left = 0,
  top = 0,
  width,
  height,
  narrow,
  name,
  topic,
  color,
  dragging = false,
  hourHeight,
  onPress,
  onPressIn,
  label,
}: Props) {
  const { c } = useTheme();
  const state = useTimed((now) => tileState(lesson, now));
  const { fill, ink, bar, faded } = TILE_LOOKS[state];
  const most = isHourOnly({ width, narrow }) ? 1 : TILE_FONT_SCALE;
  const scale = Math.min(useTextScale(), most);
  const lines = tileLines({ lesson, width, height, narrow, name, topic }, state, scale);

  const style = [
    styles.tile,
    { left, top, width, height: height - GAP },
    { backgroundColor: c[fill], opacity: faded ? 0.6 : dragging ? 0.85 : 1 },
    narrow && styles.narrow,
    lines.length > 0 && styles.clipped,
    dragging && { borderWidth: 1, borderColor: c.accentFg },
    state === 'awaiting' && { borderWidth: 1, borderStyle: 'dashed' as const, borderColor: c.warnBd },
  ];
  const inside = (
    <>
      <View style={[styles.bar, narrow && styles.narrowBar, { backgroundColor: bar ? c[bar] : (color ?? c.lesBd) }]} />
      {hourHeight !== undefined && <NowInTile tileTop={top} tileHeight={height} hourHeight={hourHeight} />}
      {lines.map(({ part, text, lines: count }) => (
        <Text
          key={part}
          tone="inherit"
          numberOfLines={count}
          maxFontSizeMultiplier={most}
          style={[
            TEXTS[part],
            { color: c[ink] },
            // The line for the present time makes way for words.
            hourHeight !== undefined && [styles.word, { backgroundColor: c[fill], paddingRight: narrow ? 0 : 4 }],
            state === 'cancelled' && isName(part) && styles.struck,
          ]}
        >
          {text}
        </Text>
      ))}
    </>
  );
  if (!onPress) return <View style={style}>{inside}</View>;
  return (
    <Pressable role="button" aria-label={label} onPress={onPress} onPressIn={onPressIn} style={style}>
      {inside}
    </Pressable>
  );
}

const isName = (part: keyof typeof TEXTS) => part === 'name' || part === 'shortName';

const styles = StyleSheet.create({
  tile: {
    position: 'absolute',
    borderRadius: radius.inpill,
    paddingVertical: 3,
    paddingLeft: 10,
    paddingRight: 5,
  },
  // Only where there are words to cut: each box that clips makes every paint of the grid slower.
  clipped: { overflow: 'hidden' },
  narrow: { paddingLeft: 5, paddingRight: 0 },
  bar: { position: 'absolute', left: 3, top: 4, bottom: 4, width: 3, borderRadius: 2 },
  narrowBar: { left: 1 },
  word: { alignSelf: 'flex-start' },
  struck: { textDecorationLine: 'line-through' },
});

const TEXTS = StyleSheet.create({
  time: { fontFamily: font(700), fontSize: 11, lineHeight: LINE.time },
  name: { fontFamily: font(600), fontSize: 12, lineHeight: LINE.name },
  detail: { fontFamily: font(400), fontSize: 11, lineHeight: LINE.detail, opacity: 0.8 },
  shortTime: { fontFamily: font(700), fontSize: 10, lineHeight: LINE.shortTime },
  shortName: { fontFamily: font(600), fontSize: 10, lineHeight: LINE.shortName },
});
