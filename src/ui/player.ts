// What the practice and lesson players share.

import type { ColorKey, Palette } from './theme';

/** The widest column of content. */
export const CONTENT_MAX = 600;

type TileColors = { bg: string; border: string; /** The thicker edge below. */ lip: string; fg: string };

const FAMILIES: Partial<Record<string, [bg: ColorKey, border: ColorKey, fg: ColorKey]>> = {
  selected: ['lesBg', 'lesBd', 'lesFg'],
  correct: ['okBg', 'okBd', 'okFg'],
  near: ['moveBg', 'warnBd', 'warnFg'],
  wrong: ['dangerBg', 'dangerBd', 'dangerFg'],
  dim: ['surface', 'line', 'muted3'],
};

/**
 * What a student chooses: a tile that is "selected", "correct", "near", "wrong" or "dim"; any other state is a plain
 * one.
 */
export function tileColors(c: Palette, state?: string | null): TileColors {
  const family = FAMILIES[state ?? ''];
  if (!family) return { bg: c.surface, border: c.border, lip: c.border2, fg: c.text };
  const [bg, border, fg] = family;
  return { bg: c[bg], border: c[border], lip: c[border], fg: c[fg] };
}

/** Matched pairs take these in turn. */
export const pairColors = (c: Palette) => [c.infoFg, c.warnFg, c.accentFg, c.bandFg, c.text2];
