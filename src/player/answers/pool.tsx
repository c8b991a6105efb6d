// What words and lines look like that are taken from a pool and put back.

import type { ReactNode } from 'react';
import { StyleSheet, View, type TextStyle, type ViewStyle } from 'react-native';
import { FadeIn, LinearTransition, ReduceMotion, ZoomIn } from 'react-native-reanimated';
import { useFocusHere } from '#/platform/focus/focus';
import { useReducedMotion } from '#/ui';
import { font, useTheme } from '#/ui/theme';

/**
 * The empty place of a tile that was taken, as large as the tile was. The keyboard goes on from there: a second press
 * does nothing, and the next tile is one step away.
 */
export function Ghost({ children }: { children: ReactNode }) {
  const { c } = useTheme();
  return (
    <View id={useFocusHere()} style={[styles.place, { backgroundColor: c.fill }]}>
      <View aria-hidden style={styles.unseen}>
        {children}
      </View>
    </View>
  );
}

/** The same for tiles that stand below each other, which close up. */
export const ClosedPlace = () => <View id={useFocusHere()} style={styles.closed} />;

export const BETWEEN_LINES = 8;

const { Never } = ReduceMotion;
const MOTION = {
  zoom: ZoomIn.duration(140).reduceMotion(Never),
  fade: FadeIn.duration(140).reduceMotion(Never),
  glide: LinearTransition.duration(160).reduceMotion(Never),
};

/** How pieces come to their places, and make room for each other. Nothing moves where motion is reduced. */
export const useArrival = (): Partial<typeof MOTION> => (useReducedMotion() ? {} : MOTION);

/** The face of a single word that can be moved about. */
export const WORD: TextStyle = { fontFamily: font(600), fontSize: 16, lineHeight: 20 };

/** Around a word in a row: one that is too long for the screen breaks. */
export const IN_ROW: ViewStyle = { maxWidth: '100%' };

const styles = StyleSheet.create({
  place: {
    ...IN_ROW,
    minHeight: 48,
    justifyContent: 'center',
    paddingHorizontal: 16,
    paddingVertical: 13,
    borderRadius: 14,
  },
  unseen: { opacity: 0 },
  closed: { marginVertical: -BETWEEN_LINES / 2 },
});
