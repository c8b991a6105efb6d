import { QueryClient } from '@tanstack/react-query';
import { expect, test } from 'vitest';
import { queueKey } from '../queues/queries';
import { followUp, nextAfter } from './queries';
import { appendComment, applySuggestion, parsePoints } from './rules';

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
