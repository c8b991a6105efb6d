import { expect, test } from 'vitest';
import type { AnswerVerdict, CorrectAnswer } from '#/learning/sessions/types';
import { clearGap, fillGap, gapCorrect, gapLines, gapState, gapText, gapValues, sentenceOf } from './gaps/rules';
import { leftPartners, matchCells, pairIndex, pairUp, tapAt, unpair, type Matching, type Pairs } from './matching';
import { tileState, toggleOption, usedFlags } from './rules';

test('options keep the order in which they were chosen', () => {
  expect(toggleOption(toggleOption(undefined, 'b'), 'a')).toEqual(['b', 'a']);
  expect(toggleOption(['b', 'a'], 'b')).toEqual(['a']);
});

/** A line as it is written: "+" where no space stands before a piece. */
const shown = (text: string, code = false) =>
  gapLines(text, code).map(({ indent, segments }) => [
    indent,
    ...segments.map((piece) => (piece.glue ? '+' : '') + (piece.kind === 'gap' ? `[${piece.index}]` : piece.text)),
  ]);

test.each([
  ['Ala ma [[0]].', false, [[0, 'Ala', 'ma', '[0]', '+.']]],
  ['([[1]][[0]]) i [[12]]', false, [[0, '(', '+[1]', '+[0]', '+)', 'i', '[12]']]],
  ['$a to [[0]], a $b to $\\frac{1}{2}$ [[1]]', false, [[0, '$a', 'to', '[0]', '+,', 'a', '$b', 'to', '1/2', '[1]']]],
  ['  raz\r\n\r\ndwa', false, [[0, 'raz'], [0], [0, 'dwa']]],
  ['\tx  = [[0]];', true, [[4, '+x  = ', '+[0]', '+;']]],
  ['[[0]] = [[x]]', true, [[0, '[0]', '+ = [[x]]']]],
])('a text with gaps, %j', (text, code, lines) => {
  expect(shown(text, code)).toEqual(lines);
});

test.each([
  ['([[1]][[0]]), a potem [[0]].', false, '(b a), a potem a.'],
  ['\tx  = [[0]];', true, 'x  = a;'],
])('a text with gaps is heard as a sentence: %j', (text, code, heard) => {
  expect(gapLines(text, code).map((line) => sentenceOf(line, (gap) => 'ab'.charAt(gap)))).toEqual([heard]);
});

test('what stands in a gap is a formula or, in code, what it says', () => {
  expect([gapText('$\\frac{1}{2}$', false), gapText('$a.$b', true)]).toEqual(['1/2', '$a.$b']);
});

test('a word goes into the chosen gap if it is empty, else into the first empty one', () => {
  expect(gapValues(['a', 'b', 'c'], 2)).toEqual(['a', 'b']);
  expect(fillGap(['', 'b', ''], 'x', 2)).toEqual(['', 'b', 'x']);
  expect(fillGap(['', 'b', ''], 'x', 1)).toEqual(['x', 'b', '']);
  expect(fillGap(['a', 'b'], 'x')).toEqual(['a', 'b']);
  expect(clearGap(['a', 'b'], 1)).toEqual(['a', '']);
});

test('of equal pieces the first is used first', () => {
  expect(usedFlags(['a', 'b', 'a'], ['a', '', 'c'])).toEqual([true, false, false]);
  expect(usedFlags(['a', 'b', 'a'], ['a', 'a'])).toEqual([true, false, true]);
});

const lefts = ['A', 'B', 'constructor'];
const rights = ['1', '1', '2'];

test('pairs: each element has one partner, and equal right texts serve as often as they stand there', () => {
  let pairs: Pairs = {};
  const join = (left: string, right: string) => (pairs = pairUp(pairs, left, right, rights));
  join('constructor', '1');
  expect(lefts.map((left) => pairIndex(lefts, pairs, left))).toEqual([-1, -1, 0]);
  join('A', '1');
  expect(lefts.map((left) => pairIndex(lefts, pairs, left))).toEqual([0, -1, 1]);
  expect(leftPartners(lefts, rights, pairs)).toEqual(['A', 'constructor', null]);

  expect(join('B', '1')).toEqual({ A: '1', B: '1' });
  expect(join('B', '2')).toEqual({ A: '1', B: '2' });
  expect(join('A', '2')).toEqual({ A: '2' });
  expect(unpair(pairs, 'A')).toEqual({});
});

/** Of an element that was chosen, and of one that wasn't. */
const marks = (right?: boolean) => [tileState(true, true, right), tileState(false, true, right)];

test('an element is marked against the right answer, where that is known', () => {
  expect([tileState(true, false), tileState(false, false)]).toEqual(['selected', 'idle']);
  expect([marks(true), marks(false), marks()]).toEqual([
    ['correct', 'correct'],
    ['wrong', 'dim'],
    ['selected', 'dim'],
  ]);
});

const verdict = (result: AnswerVerdict, correct?: CorrectAnswer) => ({
  result,
  correct,
  explanation: '',
  points: 0,
  willReturn: false,
});

test.each<[CorrectAnswer | undefined, number, string, boolean | null]>([
  [undefined, 0, 'kot', null],
  [{ accepted: [['Kot', 'mały  kotek']] }, 0, ' KOT ', true],
  [{ accepted: [['Kot', 'mały  kotek']] }, 0, 'Mały\tkotek', true],
  [{ accepted: [['Kot']], caseSensitive: true }, 0, 'kot', false],
  [{ accepted: [['a']], values: ['a', 'b'] }, 1, 'B', true],
  [{}, 0, '', false],
])('%j takes for gap %i "%s": %s', (correct, gap, value, expected) => {
  expect(gapCorrect(correct, gap, value)).toBe(expected);
});

test('gaps are marked one by one, unless the whole answer was taken', () => {
  const values = ['kot', 'pes', ''];
  const states = (...of: Parameters<typeof verdict>) =>
    values.map((value, gap) => gapState(gap, value, true, verdict(...of)));
  const correct = { values: ['Kot', 'pies', 'koń'] };
  expect(values.map((value, gap) => gapState(gap, value, true, null))).toEqual(['filled', 'filled', 'target']);
  expect(states('WRONG', correct)).toEqual(['ok', 'bad', 'bad']);
  expect(states('NEAR', correct)).toEqual(['ok', 'ok', 'ok']);
  expect(states('RECORDED')).toEqual(['filled', 'filled', 'empty']);
});

test('elements are joined by taps, from either side, and taken apart again', () => {
  const view = { left: ['A', 'B'], right: ['1', '2'] };
  const after = (...taps: string[]) =>
    taps.reduce<Matching>(
      (now, tap) => {
        const side = view.left.includes(tap) ? 'left' : 'right';
        return tapAt(view, now, { side, place: view[side].indexOf(tap) });
      },
      { pairs: {}, pick: null },
    );
  expect(after('A', '2')).toEqual({ pairs: { A: '2' }, pick: null });
  expect(after('2', '1', 'B')).toEqual({ pairs: { B: '1' }, pick: null });
  expect(after('A', 'A')).toEqual({ pairs: {}, pick: null });
  expect(after('B', '2', 'A', '2')).toEqual({ pairs: {}, pick: { side: 'right', place: 1 } });
  expect(after('B', '2', 'A', '2', 'A')).toEqual({ pairs: { A: '2' }, pick: null });
  expect(after('A', '1', 'A')).toEqual({ pairs: {}, pick: { side: 'left', place: 0 } });
});

test('a pair is right or wrong as a whole, and a missing one shows what it should have been', () => {
  const view = { left: ['A', 'B', 'C'], right: ['1', '2', '3'] };
  const cells = (correct?: CorrectAnswer) => {
    const { left, right } = matchCells(view, { pairs: { A: '1', B: '3' }, pick: null, graded: true, correct });
    return [left.map(({ state, fix }) => state + (fix ?? '')), right.map(({ state }) => state)];
  };
  expect(cells({ pairs: { A: '1', B: '2', C: '3' } })).toEqual([
    ['correct', 'wrong2', 'wrong3'],
    ['correct', 'dim', 'wrong'],
  ]);
  expect(cells()).toEqual([
    ['selected', 'selected', 'dim'],
    ['selected', 'dim', 'selected'],
  ]);
});
