import { expect, test } from 'vitest';
import type { CorrectAnswer, ItemView, QuestionResponse, QuestionType } from '#/learning/sessions/types';
import { emptyAnswer, hasAnswer, KNOWN_TYPES, panelTone } from './rules';
import { correctInWords } from './texts';

const unknown = 'DRAWING' as QuestionType;

test.each<[QuestionType, ItemView, QuestionResponse, boolean]>([
  ['SINGLE', {}, { optionId: '' }, false],
  ['SINGLE', {}, { optionId: 'a' }, true],
  ['MULTI', {}, { optionIds: [] }, false],
  ['MULTI', {}, { optionIds: ['a'] }, true],
  ['TRUE_FALSE', {}, {}, false],
  ['TRUE_FALSE', {}, { value: false }, true],
  ['TEXT', {}, { text: ' \n' }, false],
  ['NUMBER', {}, { text: '5/6' }, true],
  ['GAPS', { gapCount: 3 }, { values: ['a', ' ', 'c'] }, false],
  ['GAPS', { gapCount: 3 }, { values: ['a', 'b', 'c'] }, true],
  ['GAPS', { gapCount: 3 }, { values: ['a', 'b', 'c', 'd'] }, false],
  ['GAPS', {}, { values: [] }, false],
  ['ORDER', {}, { items: ['a'] }, true],
  ['MATCH', { left: ['a', 'b', 'c'] }, { pairs: { a: '1', b: '2' } }, false],
  ['MATCH', { left: ['a', 'b'] }, { pairs: { a: '1', b: '1' } }, true],
  ['MATCH', {}, { pairs: {} }, false],
  ['FLASHCARD', {}, { known: false }, true],
  [unknown, {}, { text: 'a' }, false],
])('%s of %j is answered by %j: %s', (type, view, response, expected) => {
  expect(hasAnswer(type, view, response)).toBe(expected);
});

test('"Nie wiem" is never a whole response, and some types have none', () => {
  const without = [...KNOWN_TYPES, unknown].filter((type) => {
    const empty = emptyAnswer(type as QuestionType);
    return !empty || hasAnswer(type as QuestionType, { gapCount: 1, left: ['a'] }, empty);
  });
  expect(without).toEqual(['TRUE_FALSE', 'FLASHCARD', unknown]);
});

const options = ['x', 'y', 'z'].map((id) => ({ id, text: id.toUpperCase() }));

test.each<[QuestionType, CorrectAnswer | undefined, ItemView, string]>([
  ['MULTI', { optionIds: ['z', 'x'] }, { options }, 'X, Z'],
  ['TRUE_FALSE', { value: false }, {}, 'Fałsz'],
  ['TRUE_FALSE', {}, {}, ''],
  ['TEXT', { accepted: ['kot', ['?'], 'kotek'] }, {}, 'kot albo kotek'],
  ['NUMBER', { value: 2.5, tolerance: 0.1, unit: 'm' }, {}, '2.5 ± 0.1 m'],
  ['NUMBER', { value: 4, tolerance: 0 }, {}, '4'],
  ['NUMBER', { tolerance: 0.5, unit: 'kg' }, {}, ' ± 0.5 kg'],
  ['GAPS', { values: ['a', 'b'] }, {}, 'a · b'],
  ['ORDER', { items: ['I', 'am'] }, { mode: 'TOKENS' }, 'I am'],
  ['ORDER', { items: ['x = 1'] }, { mode: 'LINES' }, ''],
  ['MATCH', { pairs: { a: '1' } }, {}, ''],
  ['TEXT', undefined, {}, ''],
])('the right answer of %s, %j, in words', (type, correct, view, words) => {
  expect(correctInWords(type, correct, view)).toBe(words);
});

test('each verdict has its tone', () => {
  const verdicts = ['CORRECT', 'NEAR', 'KNOWN', 'WRONG', 'UNKNOWN', 'RECORDED', null] as const;
  expect(verdicts.map(panelTone)).toEqual(['ok', 'ok', 'ok', 'bad', 'neutral', 'neutral', 'neutral']);
});
