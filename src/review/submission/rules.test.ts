import { QueryClient } from '@tanstack/react-query';
import { expect, test } from 'vitest';
import { queueKey } from '../queues/queries';
import { followUp, nextAfter } from './queries';
import { appendComment, applySuggestion, parsePoints, aiPanelState, canAfford, estimateBreakdown } from './rules';
import type { AiSuggestion } from './types';

test.each([
  [' 7 ', 7],
  ['7,0', 7],
  ['0', 0],
  ['10', 10],
  ['7,5', null],
  ['1,000', 1],
  ['11', null],
  ['-1', null],
  ['1e1', null],
  ['', null],
])('of 10 points, "%s" is %s', (text, points) => {
  expect(parsePoints(text, 10)).toBe(points);
});

test('a suggestion is added to what was typed', () => {
  expect(applySuggestion({ points: '', comment: 'Dobra robota.  ' }, { points: 8, comment: 'Sprawdź znak.' })).toEqual({
    points: '8',
    comment: 'Dobra robota.\nSprawdź znak.',
  });
  expect(applySuggestion({ points: '5', comment: '' }, {})).toEqual({ points: '5', comment: '' });
  expect(appendComment('  ', 'Brawo.')).toBe('Brawo.');
});

test.each([
  ['b', 'c'],
  ['c', 'b'],
  ['x', 'a'],
])('after %s comes %s', (current, next) => {
  expect(followUp(['a', 'b', 'c'], current)).toBe(next);
});

test('the next hand-in is one that still waits, in the order that was shown', async () => {
  const client = new QueryClient();
  const put = (...ids: string[]) =>
    client.setQueryData([...queueKey('SUBMITTED'), 'mine'], { pages: [{ items: ids.map((id) => ({ id })) }] });
  expect(await nextAfter(client, 'b')()).toBeNull();
  put('a', 'b', 'graded meanwhile', 'c', 'd');
  const findNext = nextAfter(client, 'b');
  // A live event was quicker than the reply.
  put('a', 'd', 'c');
  client.invalidateQueries = async () => void put('new', 'a', 'd', 'c');
  expect(await findNext()).toBe('c');
});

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
