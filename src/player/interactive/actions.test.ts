import { expect, test } from 'vitest';
import type { AnswerResult, QuestionResponse, SessionItem } from '#/learning/sessions/types';
import { feedbackActions, questionActions } from './actions';
import type { BarAction } from './StepPage';

const none = () => {};
const item = (type: string, role = 'IN_LESSON') => ({ type, role, view: {} }) as SessionItem;
const shown = (actions: BarAction[]) => actions.map(({ label, disabled }) => label + (disabled ? ' (off)' : ''));

test.each<[string, QuestionResponse, boolean, string[]]>([
  ['TEXT', {}, false, ['Sprawdź (off)']],
  ['TEXT', { text: 'break' }, false, ['Sprawdź']],
  ['TEXT', { text: 'break' }, true, ['Sprawdzam… (off)']],
  ['FLASHCARD', {}, false, ['Nie znam', 'Znam']],
  ['DRAWING', {}, false, ['Wróć do Nauki']],
])('a %s question with %o, busy: %s', (type, draft, busy, labels) => {
  expect(shown(questionActions(item(type), draft, { busy, send: none, onLeave: none }))).toEqual(labels);
});

test.each([
  ['SIMILAR', { fragmentId: 'a' }, ['Przeczytaj jeszcze raz', 'Dalej']],
  ['SIMILAR', undefined, ['Dalej']],
  ['CHECK', { fragmentId: 'a' }, ['Dalej']],
])('after a %s question that leads back to %o', (role, returnTo, labels) => {
  const ways = { busy: false, onRestudy: none, onNext: none };
  expect(shown(feedbackActions(item('TEXT', role), { returnTo } as AnswerResult, ways))).toEqual(labels);
});
