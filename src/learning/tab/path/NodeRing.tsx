import { StyleSheet, View } from 'react-native';
import type { PathNode } from '#/learning/path/types';
import { Icon, ProgressRing, useReducedMotion, type GlyphName } from '#/ui';
import { useTheme, type ColorKey } from '#/ui/theme';
import { RING } from './Connector';

type NodeLook = {
  ring: ColorKey;
  disc: ColorKey;
  icon: GlyphName;
  ink: ColorKey;
  /** How much of the ring is filled, from 0 to 1; without it the ring is whole. */
  fill?: number;
  /** There is nothing to do here yet. */
  dim?: boolean;
};

/** How a lesson shows on the path. */
export function nodeLook(node: PathNode, isCurrent: boolean, selfPaced: boolean): NodeLook {
  const here = (disc: ColorKey, ink: ColorKey) =>
    isCurrent ? ({ disc: 'lesBg', ink: 'lesFg' } as const) : { disc, ink };
  if (node.state === 'mastered' || (selfPaced && node.classState === 'done'))
    return { ring: 'okFg', disc: 'okBg', icon: 'check', ink: 'okFg' };
  switch (node.state) {
    case 'learning':
      return { ring: 'infoFg', icon: 'bolt', ...here('infoBg', 'infoFg'), fill: node.mastery / 100 };
    case 'new':
      return { ring: 'infoFg', icon: 'bolt', ...here('surface', 'muted'), fill: 0 };
    case 'test':
      return { ring: 'warnBd', disc: 'moveBg', icon: 'clipboard', ink: 'warnFg' };
    case 'locked':
      return { ring: 'border', disc: 'fill', icon: 'lock', ink: 'muted3', dim: true };
    case 'empty':
      return node.materials > 0
        ? { ring: 'border2', icon: 'book', ...here('surface', 'text2') }
        : { ring: 'border', disc: 'fill', icon: 'minus', ink: 'muted3', dim: true };
  }
}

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
