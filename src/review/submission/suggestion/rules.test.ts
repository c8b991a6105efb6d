import { expect, test } from 'vitest';
import { aiPanelState, canAfford, estimateBreakdown } from './rules';
import type { AiSuggestion } from './types';

const ready = { status: 'READY' } as const;
const failed = { status: 'FAILED' } as const;
const unpaid = { status: 'SKIPPED', reason: 'NO_CREDITS' } as const;

test.each<[string, Pick<AiSuggestion, 'status' | 'reason'> | null, boolean, object, string]>([
  ['none yet', null, true, {}, 'idle'],
  ['none, and nothing to grade', null, false, {}, 'hidden'],
  ['ready', ready, false, {}, 'ready'],
  ['put aside', ready, true, { dismissed: true }, 'idle'],
  ['put aside on a graded hand-in', ready, false, { dismissed: true }, 'hidden'],
  ['ready, but another was refused', ready, true, { noCredits: true }, 'no-credits'],
  ['failed', failed, true, {}, 'failed'],
  ['failed on a graded hand-in', failed, false, {}, 'hidden'],
  ['never paid for', unpaid, false, {}, 'no-credits'],
])('a suggestion that is %s', (_, suggestion, waiting, state, expected) => {
  expect(aiPanelState({ waiting, suggestion, dismissed: false, noCredits: false, ...state })).toBe(expected);
});

test('a price is told by its parts, and met or not', () => {
  const breakdown = { textUnits: 3, images: 2, pdfPages: 0, otherFiles: 1 };
  expect(estimateBreakdown(breakdown)).toBe('Tekst: 3 jedn., 2 zdjęcia, 1 inny plik');
  const estimate = { priced: true, credits: 5, breakdown };
  expect([5, 4, undefined].map((balance) => canAfford(balance, estimate))).toEqual([true, false, true]);
  expect(canAfford(0, { ...estimate, priced: false })).toBe(true);
});
