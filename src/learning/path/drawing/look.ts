import type { GlyphName } from '#/ui';
import type { ColorKey } from '#/ui/theme';
import type { PathNode } from '../types';

export type NodeLook = {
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
