import { describe, expect, test } from 'vitest';
import { ApiError } from '#/api/problems';
import type { FragmentBody } from '#/content/screens/types';
import type {
  AnswerResult,
  FragmentProgress,
  FragmentStatus,
  InteractiveContent,
  ItemRole,
  PracticeSession,
  SessionItem,
} from '#/learning/sessions/types';
import { isHintUnavailable, isSessionReplaced, shouldRefetchSession } from './conflicts';
import { initialStep, screensExit } from './next';
import { progressWaitState } from './progress-wait';
import { answeredShare, hintOffered, needsContentRefetch, weakestFragmentId } from './reading';
import { isMarkedOn, restudyStep } from './restudy';
import type { PlayerStep, ScreensStepNow } from './types';

const item = (position: number, role: ItemRole | undefined, fragmentId: string, isAnswered = false) =>
  ({ position, role, fragmentId, ...(isAnswered && { answer: { result: 'WRONG' } }) }) as SessionItem;

const session = (statuses: FragmentStatus[], items: SessionItem[] = [], status = 'IN_PROGRESS') => {
  const fragments = statuses.map((one, index) => ({ fragmentId: 'abc'.charAt(index), status: one }));
  return { status, items, interactive: { fragments } } as PracticeSession;
};
const screens = (fragmentId: string): PlayerStep => ({ kind: 'SCREENS', fragmentId, screenIndex: 0 });
const question = (position: number): PlayerStep => ({ kind: 'QUESTION', position });

test.each<[string, PracticeSession, PlayerStep]>([
  ['closed, whatever is open', session(['PENDING'], [item(0, 'CHECK', 'a')], 'FINISHED'), { kind: 'RESULT' }],
  [
    'without anything in it',
    { status: 'IN_PROGRESS', items: [] as SessionItem[] } as PracticeSession,
    { kind: 'RESULT' },
  ],
  ['not begun', session(['PENDING', 'PENDING'], [item(0, 'IN_LESSON', 'a')]), screens('a')],
  [
    'read, with questions in no order',
    session(
      ['PASSED', 'SCREENS_DONE'],
      [item(4, undefined, 'b'), item(2, 'SIMILAR', 'b'), item(1, 'IN_LESSON', 'b', true)],
    ),
    question(2),
  ],
  [
    'read, but nothing left to ask',
    session(['PASSED', 'SCREENS_DONE'], [item(1, 'IN_LESSON', 'b', true), item(2, 'CHECK', 'b')]),
    screens('b'),
  ],
  ['behind in an earlier part', session(['PENDING', 'SCREENS_DONE'], [item(0, 'IN_LESSON', 'b')]), screens('a')],
  ['before the final questions', session(['PASSED'], [item(1, 'CHECK', 'a')]), { kind: 'CHECK_INTRO' }],
  [
    'amid the final questions',
    session(['PASSED'], [item(3, 'CHECK', 'a'), item(2, 'CHECK', 'a'), item(1, 'CHECK', 'a', true)]),
    question(2),
  ],
  ['all answered', session(['PASSED'], [item(1, 'CHECK', 'a', true)]), { kind: 'RESULT' }],
])('a lesson that is %s', (_, given, step) => {
  expect(initialStep(given)).toEqual(step);
});

const answer = (fields: Partial<AnswerResult>) => ({ position: 1, result: 'WRONG', ...fields }) as AnswerResult;
const restudied = (screenIndex: number, more: Partial<ScreensStepNow> = {}) => ({
  kind: 'SCREENS',
  fragmentId: 'a',
  screenIndex,
  resumePosition: 0,
  ...more,
});

describe('reading again', () => {
  const body: FragmentBody = {
    screens: [
      { id: 's0', type: 'TEXT' },
      { id: 's1', type: 'CODE', anchors: [{ id: 'line', screenId: 's2', line: 3 }] },
      { id: 's2', type: 'CODE' },
    ],
  };
  const to = (anchorId?: string) => answer({ returnTo: { fragmentId: 'a', anchorId }, next: { position: 0 } });

  test.each<[string, AnswerResult, FragmentBody | undefined, boolean, object | null]>([
    ['the screen of an anchor', to('line'), body, true, restudied(2, { highlightAnchorId: 'line' })],
    ['a screen by its own id', to('s1'), body, true, restudied(1, { highlightAnchorId: 's1' })],
    ['an unknown place', to('x'), body, true, restudied(0, { highlightAnchorId: 'x' })],
    ['a fragment that isn’t there', to('line'), undefined, true, restudied(0, { highlightAnchorId: 'line' })],
    ['a whole fragment', to(), body, true, restudied(0)],
    ['nothing', answer({}), body, true, null],
    ['nothing, at a final question', to('line'), body, false, null],
  ])('leads to %s', (_, result, given, inLesson, expected) => {
    expect(restudyStep(result, given, inLesson)).toEqual(expected);
  });

  test.each([
    [{ line: 1 }, 'here', true],
    [{ step: 0 }, 'here', true],
    [{ nodeId: 'n' }, 'here', true],
    [{}, 'here', false],
    [{ line: 1 }, 'elsewhere', false],
  ])('an anchor with %o marks a place for %s: %s', (place, anchorId, isMarked) => {
    const anchors = [{ id: 'here', screenId: 's', ...place }];
    expect(isMarkedOn({ id: 's', type: 'CODE', anchors }, anchorId)).toBe(isMarked);
  });

  test.each<[Partial<ScreensStepNow>, ReturnType<typeof screensExit>]>([
    [
      { resumePosition: 0, highlightAnchorId: 'line' },
      { kind: 'QUESTION', position: 0 },
    ],
    [{ highlightAnchorId: 'line' }, { kind: 'REFRESH' }],
    [{ highlightAnchorId: '' }, { kind: 'REPORT_SCREENS_DONE', fragmentId: 'a' }],
  ])('%o ends with %o', (fields, exit) => {
    expect(screensExit({ kind: 'SCREENS', fragmentId: 'a', screenIndex: 0, ...fields })).toEqual(exit);
  });
});

const hash = (fragmentId: string, expectedBodyHash?: string | null) =>
  ({ fragmentId, status: 'PENDING', expectedBodyHash }) as FragmentProgress;

test('only a text that has changed is loaded again', () => {
  const fragments = [hash('a', '1'), hash('b', '2'), hash('c', '3'), hash('a', null), hash('c')];
  const given = { interactive: { fragments } } as PracticeSession;
  const content = {
    fragments: [
      { id: 'a', bodyHash: '1' },
      { id: 'b', bodyHash: '1' },
    ],
  } as InteractiveContent;
  expect(needsContentRefetch(given, content)).toEqual(['b', 'c']);
  expect(needsContentRefetch(given, undefined)).toEqual([]);
});

test.each([
  ['replaced', new ApiError('', 409, { code: 'lesson_session_replaced' }), [true, true, false]],
  ['gone on elsewhere', new ApiError('', 409, { code: 'already_answered' }), [true, false, true]],
  ['missing', new ApiError('', 404), [false, false, false]],
  ['unheard of', new Error('409'), [false, false, false]],
])('a session that is %s', (_, failure, expected) => {
  expect([isHintUnavailable(failure), isSessionReplaced(failure), shouldRefetchSession(failure)]).toEqual(expected);
});

test('one hint for each question with a role', () => {
  expect(hintOffered({ role: 'CHECK' }, false)).toBe(true);
  expect(hintOffered({ role: 'CHECK' }, true)).toBe(false);
  expect(hintOffered({ role: 'SIMILAR', hintAvailable: false }, false)).toBe(false);
  expect(hintOffered({}, false)).toBe(false);
});

test('what is done, and what is remembered least', () => {
  const given = session(['PASSED', 'SCREENS_DONE'], [item(0, 'CHECK', 'a', true), item(1, 'CHECK', 'a')]);
  expect(answeredShare(given)).toBe(2 / 4);
  expect(answeredShare(session([]))).toBe(0);
  const remembered = [undefined, 0.4, 0.4].map((retrievability, index) => ({ fragmentId: `${index}`, retrievability }));
  expect(weakestFragmentId({ interactive: { fragments: remembered } } as PracticeSession)).toBe('1');
  expect(weakestFragmentId(session([]))).toBeNull();
});

test.each([
  [{ now: 4999, startedAt: 0 }, 'waiting'],
  [{ now: 5000, startedAt: 0, frameAt: null }, 'timeout'],
  [{ now: 9000, startedAt: 0, frameAt: 0 }, 'arrived'],
])('waiting for progress: %o is %s', (given, state) => {
  expect(progressWaitState(given)).toBe(state);
});
