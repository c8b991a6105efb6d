import { expect, test } from 'vitest';
import type { TileState } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { tileLines, type TileContent } from './rules';

const lesson: ScheduledLesson = {
  id: 'lesson',
  version: 1,
  status: 'PLANNED',
  lifecycle: 'SCHEDULED',
  startsAt: new Date(2027, 2, 3, 16, 5).toISOString(),
  endsAt: new Date(2027, 2, 3, 17, 5).toISOString(),
  instructorId: 'kacper',
};
const content: TileContent = {
  lesson,
  width: 100,
  height: 56,
  narrow: false,
  name: 'Zofia Maria Lipka · Oliwia',
  topic: 'Ułamki',
};
const linesOf = (change: Partial<TileContent>, state: TileState = 'planned') =>
  tileLines({ ...content, ...change }, state).map(({ text, lines }) => [text, lines]);

test.each<[number, [string, number][]]>([
  [44, []],
  [56, [['Ułamki', 1]]],
  [80, [['Ułamki', 2]]],
])('a tile %d high has room for the time, the name and %j', (height, detail) => {
  expect(linesOf({ height })).toEqual([['16:05', 1], ['Zofia Maria Lipka · Oliwia', 1], ...detail]);
});

test.each<[Partial<TileContent>, number[]]>([
  [{ height: 56 }, [1, 1]],
  [{ height: 68 }, [1, 1, 1]],
  [{ height: 112 }, [1, 1, 2]],
  [{ height: 68, width: 60, narrow: true }, [1, 2]],
])('in large type a tile of %j shows only whole lines', (change, counts) => {
  expect(tileLines({ ...content, ...change }, 'planned', 1.3).map(({ lines }) => lines)).toEqual(counts);
});

test.each<[TileState, Partial<TileContent>, string]>([
  ['planned', { topic: null }, 'Bez tematu'],
  ['planned', { topic: null, lesson: { ...lesson, seriesId: 'series' } }, 'Lekcja cykliczna'],
  ['moved', {}, 'Przełożona · Ułamki'],
  ['moved', { topic: null }, 'Przełożona · bez tematu'],
  ['awaiting', {}, 'Czeka na decyzję'],
  ['review', {}, 'Do oznaczenia'],
  ['proposal', {}, 'Czeka'],
  [
    'proposal',
    { lesson: { ...lesson, pendingProposal: { id: 'proposal', awaitingSide: 'SCHOOL', openChoice: false } } },
    'Czeka na Ciebie',
  ],
])('a lesson that is %s says so under the name', (state, change, detail) => {
  expect(linesOf(change, state).at(-1)).toEqual([detail, 1]);
});

test.each<[number, number, TileState, [string, number][]]>([
  [
    60,
    44,
    'planned',
    [
      ['16:05', 1],
      ['Zofia L.', 1],
    ],
  ],
  [
    60,
    45,
    'planned',
    [
      ['16:05', 1],
      ['Zofia L.', 2],
    ],
  ],
  [
    50,
    58,
    'planned',
    [
      ['16:05', 1],
      ['Zofia', 1],
    ],
  ],
  [
    40,
    58,
    'proposal',
    [
      ['16', 1],
      ['czeka · Zofia', 3],
    ],
  ],
  [20, 58, 'planned', [['16', 1]]],
  // Two lessons at once, in a week on a phone of 360 dp.
  [17.5, 58, 'planned', [['16', 1]]],
  [16, 58, 'planned', []],
])('a narrow tile of %d × %d', (width, height, state, lines) => {
  expect(linesOf({ narrow: true, width, height }, state)).toEqual(lines);
});
