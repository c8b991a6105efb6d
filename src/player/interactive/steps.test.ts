import { describe, expect, test } from 'vitest';
import type { FragmentBody } from '#/content/screens/types';
import type { AnswerResult, FragmentStatus, ItemRole, PracticeSession, SessionItem } from '#/learning/sessions/types';
import { initialStep, isMarkedOn, restudyStep, screensExit, type PlayerStep, type ScreensStep } from './steps';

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
const restudied = (screenIndex: number, more: Partial<ScreensStep> = {}) => ({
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

  test.each<[Partial<ScreensStep>, ReturnType<typeof screensExit>]>([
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
