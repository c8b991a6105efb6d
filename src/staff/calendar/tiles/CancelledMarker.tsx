import { StyleSheet, View } from 'react-native';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { Pressable, Text } from '#/ui';
import { fmtTime } from '#/ui/dates';
import { font, radius, useTheme } from '#/ui/theme';
import { TILE_FONT_SCALE } from './LessonTile';

export const CANCELLED_MARKER_H = 16;

/** The width of the start time in a tile. */
const TILE_TIME_WIDTH = 44;

type Props = {
  lesson: ScheduledLesson;
  name: string;
  top: number;
  narrow: boolean;
  /** Another lesson starts here: its time must not seem struck out. */
  isTaken: boolean;
  onPress: (lesson: ScheduledLesson) => void;
};

/** A line at the time that became free, with a label to press. */
export function CancelledMarker({ lesson, name, top, narrow, isTaken, onPress }: Props) {
  const { c } = useTheme();
  const time = fmtTime(lesson.startsAt);
  return (
    <View style={[styles.box, { top }, isTaken && !narrow && { paddingLeft: TILE_TIME_WIDTH }]}>
      <View style={[styles.line, { backgroundColor: c.dangerBd }]} />
      <Pressable
        role="button"
        aria-label={`${time}, ${name}, odwołana`}
        hitSlop={{ top: 14, bottom: 14, left: 12, right: 6 }}
        onPress={() => onPress(lesson)}
        style={[styles.label, { backgroundColor: c.fill, borderColor: c.dangerBd }]}
      >
        <Text tone="muted2" numberOfLines={1} maxFontSizeMultiplier={TILE_FONT_SCALE} style={styles.text}>
          {narrow ? time : `${time} ${name}`}
        </Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: CANCELLED_MARKER_H,
    paddingTop: 1,
    paddingRight: 3,
    alignItems: 'flex-end',
    pointerEvents: 'box-none',
  },
  line: { position: 'absolute', left: 0, right: 0, top: 0, height: 1, opacity: 0.8, pointerEvents: 'none' },
  label: { maxWidth: '100%', paddingHorizontal: 4, borderWidth: 1, borderRadius: radius.inpill },
  text: { fontFamily: font(500), fontSize: 11, lineHeight: 14, textDecorationLine: 'line-through' },
});
