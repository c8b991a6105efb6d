import { StyleSheet, View } from 'react-native';
import { Icon, ProgressRing, useReducedMotion } from '#/ui';
import { useTheme } from '#/ui/theme';
import { RING } from './geometry';
import type { NodeLook } from './look';

const STROKE = 5;
const DISC = 42;
const FILL_MS = 600;

/** The circle of a lesson. */
export function NodeRing({ id, ring, disc, icon, ink, fill }: NodeLook & { id: string }) {
  const { c } = useTheme();
  const reduced = useReducedMotion();
  const face = (
    <View style={[styles.disc, { backgroundColor: c[disc] }]}>
      <Icon name={icon} size={20} strokeWidth={icon === 'check' ? 2.8 : 2} color={c[ink]} />
    </View>
  );
  // Most rings are whole or empty, and a border is drawn much faster than an arc.
  if (!fill) {
    const color = fill === 0 ? c.border : c[ring];
    return <View style={[styles.ring, { borderColor: color, backgroundColor: c.bg }]}>{face}</View>;
  }
  return (
    <ProgressRing
      // The list gives its rows to other lessons; an arc doesn't move on from one to the next.
      key={id}
      value={fill}
      size={RING}
      stroke={STROKE}
      color={c[ring]}
      track={c.border}
      duration={reduced ? 0 : FILL_MS}
      style={[styles.back, { backgroundColor: c.bg }]}
    >
      {face}
    </ProgressRing>
  );
}

const styles = StyleSheet.create({
  ring: {
    width: RING,
    height: RING,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: STROKE,
    borderRadius: RING / 2,
  },
  // Covers the line that runs behind it.
  back: { borderRadius: RING / 2 },
  disc: { width: DISC, height: DISC, alignItems: 'center', justifyContent: 'center', borderRadius: DISC / 2 },
});
