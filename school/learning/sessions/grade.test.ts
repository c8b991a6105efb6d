import { expect, test } from 'vitest';
import type { AnswerVerdict, QuestionResponse } from '#/learning/sessions/types';
import { gaps, match, multi, number, order, single, text, trueFalse, type Question } from '../questions/question.ts';
import { grade } from './grade.ts';

test.each<[Question, QuestionResponse, AnswerVerdict]>([
  [single('', ['a', 'b'], 1, ''), { optionId: 'b' }, 'CORRECT'],
  [single('', ['a', 'b'], 1, ''), { optionId: '' }, 'WRONG'],
  [multi('', ['a', 'b', 'c'], [0, 2], ''), { optionIds: ['c', 'a'] }, 'CORRECT'],
  [multi('', ['a', 'b', 'c'], [0, 2], ''), { optionIds: ['a', 'b', 'c'] }, 'WRONG'],
  [trueFalse('', false, ''), { value: false }, 'CORRECT'],
  [text('', ['mianownik'], ''), { text: ' Mianownik ' }, 'CORRECT'],
  [text('', ['mianownik'], ''), { text: 'miannowik' }, 'NEAR'],
  [text('', ['rozwartokątny'], ''), { text: 'rozwartokatny' }, 'NEAR'],
  [text('', ['mianownik'], ''), { text: 'licznik' }, 'WRONG'],
  [number('', 1.5, 'm', ''), { text: '1,5' }, 'CORRECT'],
  [number('', 0, '', ''), { text: '' }, 'WRONG'],
  [number('', 9, '', ''), { text: '18/2' }, 'CORRECT'],
  [number('', 0.5, '', ''), { text: '1 / 2' }, 'CORRECT'],
  [number('', 9, '', ''), { text: '9/' }, 'WRONG'],
  [gaps('', 'Najpierw [[dodaje|sumuje]], potem [[mnoży]].', null, ''), { values: ['sumuje', 'Mnoży'] }, 'CORRECT'],
  [gaps('', 'Najpierw [[dodaje|sumuje]], potem [[mnoży]].', null, ''), { values: [] }, 'WRONG'],
  [order('', ['a', 'b', 'c'], 'LINES', ''), { items: ['a', 'b'] }, 'WRONG'],
  [match('', { a: '1', b: '1' }, ''), { pairs: { b: '1', a: '1' } }, 'CORRECT'],
])('$1 is $2', (question, response, verdict) => {
  expect(grade(question, response)).toBe(verdict);
});
