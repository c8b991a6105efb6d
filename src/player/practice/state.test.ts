import { describe, expect, test } from 'vitest';
import type { AnswerResult, PracticeSession, SessionItem } from '#/learning/sessions/types';
import { initialPlayer, playerReducer } from './reducer';
import {
  after409,
  allAnswered,
  answerFrozen,
  canSkip,
  errorsOf,
  nextUnanswered,
  ordinalOf,
  pendingFor,
  progressOf,
  testNav,
  type PlayerAction,
  type PlayerState,
} from './state';

const item = (position: number, fields: Partial<SessionItem> = {}) => ({ position, ...fields }) as SessionItem;
const stored = (result: 'CORRECT' | 'WRONG', points?: number) => ({ answer: { result, explanation: '', points } });
const sessionOf = (...items: SessionItem[]) => ({ id: 's', kind: 'TEST', status: 'OPEN', items }) as PracticeSession;
const verdict = (position: number, result: AnswerResult['result'], more: Partial<AnswerResult> = {}): PlayerAction => ({
  type: 'answered',
  result: { position, result, explanation: '', ...more },
});
const pending = (position: number, key: string) => ({ position, key, response: { text: key }, timeMs: 5 });

const after = (state: PlayerState, ...actions: PlayerAction[]) => actions.reduce(playerReducer, state);
const loaded = (...items: SessionItem[]) => after(initialPlayer, { type: 'loaded', session: sessionOf(...items) });
const three = loaded(item(0), item(1), item(2));

test('a session goes on at its first open question, with the points it had', () => {
  const state = loaded(item(0, stored('WRONG')), item(3, { requeueOf: 0 }), item(1), item(2, stored('CORRECT', 10)));
  expect(state).toMatchObject({ phase: 'playing', current: 1, seen: [1], points: 10, combo: 0 });
  expect(state.results).toMatchObject({ 0: { willReturn: true, points: 0 }, 2: { willReturn: false } });
  expect(loaded(item(0, stored('CORRECT')))).toMatchObject({ current: null, seen: [] });
});

test('right responses in a row add up, points rise one gain after the other, and what was missed comes back', () => {
  const copy = item(3, { requeueOf: 2 });
  let state = after(three, verdict(0, 'NEAR', { points: 10 }), verdict(1, 'RECORDED'));
  expect(state).toMatchObject({ combo: 1, points: 10, gain: { points: 10, seq: 1 }, current: 0 });
  state = after(state, verdict(2, 'WRONG', { appended: copy }), verdict(2, 'WRONG', { appended: copy }));
  expect(state).toMatchObject({ combo: 0, bestCombo: 1, gain: { seq: 1 }, answeredSeq: 4 });
  expect(state.items).toHaveLength(4);
  expect(state.results[2]).toMatchObject({ willReturn: true });
  expect(after(state, verdict(3, 'CORRECT', { points: 10 })).gain).toEqual({ points: 10, seq: 2 });
});

test('what the server has replaces what the player had, but for points, run and drafts', () => {
  const before = after(
    three,
    { type: 'draft', position: 2, response: { text: 'b' } },
    verdict(0, 'CORRECT', { points: 10 }),
  );
  const session = sessionOf(item(0, stored('CORRECT')), item(1, stored('WRONG')), item(2));
  const state = after(before, { type: 'send', pending: pending(1, 'k') }, { type: 'synced', session });
  expect(state).toMatchObject({ current: 2, points: 10, combo: 1, sending: null, pending: {}, error: null });
  expect(state.drafts[2]).toEqual({ text: 'b' });
});

describe('a response without a reply', () => {
  const lost = after(
    three,
    { type: 'send', pending: pending(0, 'k0') },
    { type: 'failed', position: 0, refusal: null },
  );

  test('stays as it is, and goes again under its key', () => {
    expect(errorsOf(lost)).toMatchObject([{ kind: 'retry' }]);
    expect(after(lost, { type: 'draft', position: 0, response: {} })).toBe(lost);
    expect(pendingFor(lost, 0, { response: { text: 'other' }, timeMs: 99 }, () => 'new')).toEqual(pending(0, 'k0'));
    expect(pendingFor(lost, 1, { response: {}, timeMs: 99 }, () => 'new')).toMatchObject({ key: 'new', timeMs: 99 });
  });

  test('waits until the student comes back to it, whatever is answered meanwhile', () => {
    const away = after(lost, { type: 'goto', position: 1 });
    expect([errorsOf(away), answerFrozen(away, 1)]).toEqual([[], false]);
    const back = after(away, { type: 'send', pending: pending(1, 'k1') }, verdict(1, 'RECORDED'), {
      type: 'goto',
      position: 0,
    });
    expect([errorsOf(back), answerFrozen(back, 0)]).toMatchObject([[{ kind: 'retry' }], true]);
  });
});

test('a session that can’t be finished says so beside a response that got no reply', () => {
  const lost = after(
    three,
    { type: 'send', pending: pending(0, 'k0') },
    { type: 'failed', position: 0, refusal: null },
    { type: 'finishing' },
    { type: 'finishFailed', text: 'Nie wyszło.' },
  );
  expect(errorsOf(lost)).toMatchObject([{ kind: 'finish', text: 'Nie wyszło.' }, { kind: 'retry' }]);
});

test('what comes of an earlier response ends no wait for the one that was just given, and is not said of it', () => {
  const both = after(
    three,
    { type: 'send', pending: pending(0, 'k0') },
    { type: 'failed', position: 0, refusal: null },
    { type: 'goto', position: 1 },
    { type: 'send', pending: pending(1, 'k1') },
  );
  expect(after(both, verdict(0, 'RECORDED')).sending).toBe(1);
  const refused = after(both, { type: 'failed', position: 0, refusal: 'Nie.' });
  expect([refused.sending, errorsOf(refused), answerFrozen(refused, 0)]).toEqual([1, [], false]);
});

test('a refused response may be changed, and is then a new one', () => {
  const refused = after(
    three,
    { type: 'send', pending: pending(0, 'k0') },
    { type: 'failed', position: 0, refusal: 'Nie.' },
  );
  expect(errorsOf(refused)).toEqual([{ kind: 'server', text: 'Nie.' }]);
  expect(pendingFor(refused, 0, { response: {}, timeMs: 1 }, () => 'k1').key).toBe('k1');
});

test('a failed finish stays on offer while the student goes on', () => {
  const failed = after(three, { type: 'finishing', note: 'Koniec.' }, { type: 'finishFailed', text: 'Nie wyszło.' });
  const onward = after(failed, { type: 'next' }, { type: 'send', pending: pending(1, 'k') }, verdict(1, 'RECORDED'));
  expect(onward).toMatchObject({ phase: 'playing', error: { kind: 'finish' }, finishFailures: 1 });
  expect(after(onward, { type: 'finishing' })).toMatchObject({ error: null, endNote: 'Koniec.' });
});

test('questions are skipped as long as another one is open', () => {
  const last = after(three, verdict(0, 'RECORDED'), verdict(1, 'RECORDED'), { type: 'next' });
  expect(last).toMatchObject({ current: 2, seen: [0, 2] });
  expect(after(last, { type: 'skip' })).toBe(last);
  expect(after(last, { type: 'goto', position: 7 })).toBe(last);
  const done = after(last, verdict(2, 'RECORDED'), { type: 'next' });
  expect([done.current, allAnswered(done), progressOf(done)]).toEqual([null, true, 1]);
});

test('practice skips to no question of a type to come, a test does', () => {
  const unknown = { type: 'DRAWING' as SessionItem['type'] };
  const state = loaded(item(0, unknown), item(1, unknown), item(2, { type: 'TEXT' }));
  const practice = { ...state, session: { ...state.session!, kind: 'REVIEW' as const } };
  const answer = verdict(2, 'CORRECT');
  expect([practice, after(practice, answer), after(state, answer)].map(canSkip)).toEqual([true, false, true]);
});

test('the map of a test counts its questions by position', () => {
  const state = after(
    loaded(item(5), item(3), item(4), item(9)),
    verdict(3, 'RECORDED'),
    { type: 'next' },
    { type: 'next' },
  );
  expect(testNav(state)).toEqual([
    { position: 3, n: 1, state: 'answered' },
    { position: 4, n: 2, state: 'skipped' },
    { position: 5, n: 3, state: 'current' },
    { position: 9, n: 4, state: 'todo' },
  ]);
  expect([ordinalOf(state.items, 9), ordinalOf(state.items, 1), ordinalOf(state.items, null)]).toEqual([4, 0, 0]);
});

test.each<[number[], number[], number | null, number | null]>([
  [[3, 1, 2], [2], 2, 3],
  [[1, 2, 3], [1, 3], 3, 2],
  [[1, 2, 3], [1, 3], 2, null],
  [[1, 2, 3], [1, 2, 3], 1, null],
  [[3, 2], [], null, 2],
  [[3, 2], [], 7, 2],
])('of %j with %j answered, after %s comes %s', (positions, answered, current, next) => {
  expect(nextUnanswered(positions, new Set(answered), current)).toBe(next);
});

describe('a refused response', () => {
  const answered = { position: 1, answer: {} };
  test.each([
    [{ status: 'FINISHED', kind: 'REVIEW', items: [answered] }, 'finish'],
    [{ status: 'OPEN', kind: 'TEST', items: [answered] }, 'state'],
    [{ status: 'OPEN', kind: 'TEST', items: [{ position: 1 }] }, 'finish'],
    [{ status: 'OPEN', kind: 'REVIEW', items: [{ position: 1 }, { position: 2, answer: {} }] }, 'error'],
  ])('in %j leads to "%s"', (session, expected) => {
    expect(after409(session as PracticeSession, 1)).toBe(expected);
  });
});
