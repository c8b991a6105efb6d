/*
 * Draws one lesson as a coloured tile, in a wide form with time, name and details or a narrow one
 * with shortened time and name. The lesson's state picks the look, from which come the fill, the
 * ink, the side bar and the fading. Width and height do not size the tile; they decide how much
 * text it shows.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '../../../ui';
import { fmtTime } from '../../../ui/dates';
import { font, radius, useTheme } from '../../../ui/theme';
import { tileState } from '../../lessons/tiles';
import type { ScheduledLesson } from '../../lessons/types';
import { detailLines, detailOf, nameLines, shortName, shortTime, TILE_LOOKS } from './rules';

/** Room in a tile is scarce: its texts follow the reader's font size less far than others. */
export const TILE_FONT_SCALE = 1.3;

export type TileProps = {
  lesson: ScheduledLesson;
  /**
   * Only the narrow form reads it, to choose how far the time and the name are shortened.
   */
  width: number;
  /**
   * Sets the number of lines for the name in the narrow form and for the details in the wide one,
   * where zero lines leave them out.
   */
  height: number;
  name: string;
  /**
   * Reaches the reader only through the details of a wide tile that is tall enough.
   */
  topic: string | null;
  /** The teacher's colour, where several teach. */
  color?: string;
  /** Fits a lane that has no room for whole words. */
  narrow: boolean;
  /**
   * Adds a border and slight transparency, but a faded look keeps its own 0.6. The dashed border
   * of an awaiting lesson comes later in the styles and so wins over the dragging one.
   */
  dragging?: boolean;
};

/** Fills the box that it stands in. */
export function LessonTile({ lesson, width, height, name, topic, color, narrow, dragging = false }: TileProps) {
  const { c } = useTheme();
  const state = tileState(lesson);
  // A bar colour set by the state goes before the teacher's colour, and that before the default
  // one. A state that must be noticed thus shows whoever teaches.
  const { fill, ink, bar, faded } = TILE_LOOKS[state];
  const time = fmtTime(lesson.startsAt);
  // Only the narrow form spells this out, with "czeka" before the name, as it has no line for
  // details.
  const waits = state === 'awaiting' || state === 'proposal';
  // Style for the name alone. The time and the details take just the ink, so a cancelled lesson
  // has its name struck through while its time stays readable.
  const text = [{ color: c[ink] }, state === 'cancelled' && styles.struck];

  return (
    <View
      style={[
        styles.tile,
        { backgroundColor: c[fill], opacity: faded ? 0.6 : dragging ? 0.85 : 1 },
        narrow && styles.narrow,
        dragging && { borderWidth: 1, borderColor: c.accentFg },
        state === 'awaiting' && { borderWidth: 1, borderStyle: 'dashed', borderColor: c.warnBd },
      ]}
    >
      <View style={[styles.bar, narrow && styles.narrowBar, { backgroundColor: bar ? c[bar] : (color ?? c.lesBd) }]} />
      {narrow ? (
        <>
          <Text
            tone="inherit"
            numberOfLines={1}
            maxFontSizeMultiplier={TILE_FONT_SCALE}
            style={[styles.shortTime, { color: c[ink] }]}
          >
            {shortTime(time, width)}
          </Text>
          <Text
            tone="inherit"
            numberOfLines={nameLines(height)}
            maxFontSizeMultiplier={TILE_FONT_SCALE}
            style={[styles.shortName, text]}
          >
            {waits && 'czeka · '}
            {shortName(name, width)}
          </Text>
        </>
      ) : (
        <>
          <Text
            tone="inherit"
            numberOfLines={1}
            maxFontSizeMultiplier={TILE_FONT_SCALE}
            style={[styles.time, { color: c[ink] }]}
          >
            {time}
          </Text>
          <Text tone="inherit" numberOfLines={1} maxFontSizeMultiplier={TILE_FONT_SCALE} style={[styles.name, text]}>
            {name}
          </Text>
          {detailLines(height) > 0 && (
            <Text
              tone="inherit"
              numberOfLines={detailLines(height)}
              maxFontSizeMultiplier={TILE_FONT_SCALE}
              style={[styles.detail, { color: c[ink] }]}
            >
              {detailOf(lesson, state, topic)}
            </Text>
          )}
        </>
      )}
    </View>
  );
}

/**
 * The bar ends at 6 with text from 10 in a wide tile, and at 4 with text from 6 in a narrow one,
 * so the paddings and bar offsets belong together. At normal font size the wide form's time and
 * name need 13 + 15, with 6 of padding 34 in all, before there is room for details.
 */
const styles = StyleSheet.create({
  tile: {
    flex: 1,
    // Lessons that follow each other stay two.
    marginBottom: 2,
    overflow: 'hidden',
    borderRadius: radius.inpill,
    paddingVertical: 3,
    paddingLeft: 10,
    paddingRight: 5,
  },
  narrow: { paddingLeft: 6, paddingRight: 2 },
  bar: { position: 'absolute', left: 3, top: 4, bottom: 4, width: 3, borderRadius: 2 },
  narrowBar: { left: 1 },
  struck: { textDecorationLine: 'line-through' },
  time: { fontFamily: font(700), fontSize: 11, lineHeight: 13 },
  name: { fontFamily: font(600), fontSize: 12, lineHeight: 15 },
  detail: { fontFamily: font(400), fontSize: 11, lineHeight: 14, opacity: 0.8 },
  shortTime: { fontFamily: font(700), fontSize: 10, lineHeight: 12 },
  shortName: { fontFamily: font(600), fontSize: 10, lineHeight: 12 },
});
