import { gapCorrect } from '#/player/questions/correct';
import { isPositive } from '#/player/questions/rules';
import type { ItemResult } from '#/player/questions/types';
import type { ColorKey } from '#/ui/theme';

/** The "target" takes the next word of the bank. */
export type GapState = 'empty' | 'target' | 'filled' | 'ok' | 'bad';

export function gapState(gap: number, value: string, isTarget: boolean, result: ItemResult | null): GapState {
  const plain = value ? 'filled' : 'empty';
  if (!result) return !value && isTarget ? 'target' : plain;
  if (isPositive(result.result)) return 'ok';
  const right = gapCorrect(result.correct, gap, value);
  return right === null ? plain : right ? 'ok' : 'bad';
}

type Colors = [bg: ColorKey, border: ColorKey, text: ColorKey];

export const TYPED_COLORS: Record<GapState, Colors> = {
  empty: ['surface', 'border2', 'text'],
  target: ['surface', 'lesBd', 'text'],
  filled: ['surface', 'lesBd', 'text'],
  ok: ['okBg', 'okBd', 'okFg'],
  bad: ['dangerBg', 'dangerBd', 'dangerFg'],
};

export const BANK_COLORS: Record<GapState, Colors> = {
  ...TYPED_COLORS,
  empty: ['surface', 'border2', 'muted3'],
  filled: ['lesBg', 'lesBd', 'lesFg'],
};
