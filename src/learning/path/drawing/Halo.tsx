import { StyleSheet } from 'react-native';
import { Breathe } from '#/ui';
import { useTheme } from '#/ui/theme';
import { RING } from './geometry';

const OUTSIDE = 6;

/** Breathes around the lesson that the student is at. */
export function Halo() {
  const { c } = useTheme();
  return <Breathe style={[styles.halo, { borderColor: c.lesBd }]} />;
}

const styles = StyleSheet.create({
  halo: {
    position: 'absolute',
    top: -OUTSIDE,
    left: -OUTSIDE,
    width: RING + 2 * OUTSIDE,
    height: RING + 2 * OUTSIDE,
    borderWidth: 3,
    borderRadius: RING / 2 + OUTSIDE,
    pointerEvents: 'none',
  },
});
