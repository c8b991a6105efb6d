import { describe, expect, test } from 'vitest';
import type { CurriculumModule } from '#/courses/curriculum/types';
import type {
  FragmentProgress,
  FragmentStatus,
  InteractiveContent,
  PracticeSession,
  SessionItem,
} from '#/learning/sessions/types';
import { lessonPlace } from './place';
import {
  answeredShare,
  hintOffered,
  lessonShare,
  needsContentRefetch,
  progressWaitState,
  questionPlace,
  screensPrimaryLabel,
  weakestFragmentId,
} from './progress';

const item = (position: number, fields: Partial<SessionItem> = {}) => ({ position, ...fields }) as SessionItem;
const check = (position: number, answered = false) =>
  item(position, { role: 'CHECK', fragmentId: 'a', ...(answered && { answer: { result: 'WRONG', explanation: '' } }) });

const session = (statuses: Record<string, FragmentStatus>, items: SessionItem[] = []) => {
  const fragments = Object.entries(statuses).map(([fragmentId, status]) => ({ fragmentId, status }));
  return { items, interactive: { fragments } } as PracticeSession;
};
const at = (fragmentId: string, screenIndex = 0) => ({ kind: 'SCREENS' as const, fragmentId, screenIndex });

test.each<[string, PracticeSession, ReturnType<typeof at> | null, number]>([
  ['nothing to do', session({}), null, 0],
  ['one part passed, one read', session({ a: 'PASSED', b: 'SCREENS_DONE' }, [check(1, true), check(2)]), null, 6 / 8],
  ['on the second screen', session({ a: 'PENDING' }), at('a', 1), 2 / 4],
  ['beyond the last screen', session({ a: 'PENDING' }), at('a', 5), 3 / 4],
  ['in another part', session({ a: 'PENDING' }), at('b', 1), 0],
  ['a part of unknown length', session({ c: 'SCREENS_DONE' }), null, 1 / 2],
])('the share that is done: %s', (_, given, step, share) => {
  const screens = new Map([
    ['a', 3],
    ['b', 1],
  ]);
  expect(lessonShare(given, (id) => screens.get(id) ?? 0, step)).toBe(share);
});

test('a question has its place among those of its part, or among the final ones', () => {
  const inLesson = { role: 'IN_LESSON', fragmentId: 'a' } as const;
  const similar = item(3, { role: 'SIMILAR', fragmentId: 'a' });
  const items = [
    check(7),
    item(5, inLesson),
    item(4, inLesson),
    similar,
    item(2, { fragmentId: 'a' }),
    item(1, inLesson),
  ];
  expect(questionPlace(items, item(4, inLesson))).toEqual({ current: 3, total: 4 });
  expect(questionPlace(items, check(7))).toEqual({ current: 1, total: 1 });
  expect(questionPlace(items, similar)).toBeNull();
  expect(questionPlace(items, item(9, inLesson))).toBeNull();
});

describe('the button under a screen', () => {
  const own = item(1, { fragmentId: 'a', role: 'IN_LESSON' });
  test.each<[string, PracticeSession, Parameters<typeof screensPrimaryLabel>[1], string]>([
    ['back to a question', session({}, [own]), { ...at('a'), resumePosition: 0 }, 'Rozumiem, dalej'],
    ['a place to read again', session({}, [own]), { ...at('a'), highlightAnchorId: 'b' }, 'Rozumiem, dalej'],
    ['questions of this part', session({ b: 'PENDING' }, [own]), at('a'), 'Przejdź do pytań'],
    ['another part, before the final questions', session({ b: 'PENDING' }, [check(1)]), at('a'), 'Dalej'],
    ['the final questions', session({ a: 'PENDING', b: 'PASSED' }, [check(1)]), at('a'), 'Przejdź do pytań'],
    ['the end', session({ a: 'PENDING', b: 'PASSED' }, [check(1, true)]), at('a'), 'Zakończ lekcję'],
  ])('%s', (_, given, step, label) => {
    expect(screensPrimaryLabel(given, step)).toBe(label);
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

test('one hint for each question with a role', () => {
  expect(hintOffered({ role: 'CHECK' }, false)).toBe(true);
  expect(hintOffered({ role: 'CHECK' }, true)).toBe(false);
  expect(hintOffered({ role: 'SIMILAR', hintAvailable: false }, false)).toBe(false);
  expect(hintOffered({}, false)).toBe(false);
});

test('what is done, and what is remembered least', () => {
  const given = session({ a: 'PASSED', b: 'SCREENS_DONE' }, [check(0, true), check(1)]);
  expect(answeredShare(given)).toBe(2 / 4);
  expect(answeredShare(session({}))).toBe(0);
  const remembered = [undefined, 0.4, 0.4].map((retrievability, index) => ({ fragmentId: `${index}`, retrievability }));
  expect(weakestFragmentId({ interactive: { fragments: remembered } } as PracticeSession)).toBe('1');
  expect(weakestFragmentId(session({}))).toBeNull();
});

test.each([
  [{ now: 4999, startedAt: 0 }, 'waiting'],
  [{ now: 5000, startedAt: 0, frameAt: null }, 'timeout'],
  [{ now: 9000, startedAt: 0, frameAt: 0 }, 'arrived'],
])('waiting for progress: %o is %s', (given, state) => {
  expect(progressWaitState(given)).toBe(state);
});

const lesson = (id: string, position: number, archived = false) => ({ id, title: id, position, archived });

test('a lesson has its place in the course', () => {
  const modules = [
    { title: ' ', position: 2, lessons: [lesson('d', 1)] },
    { title: ' Wstęp ', position: 1, lessons: [lesson('c', 3), lesson('b', 2, true), lesson('a', 1)] },
  ] as CurriculumModule[];
  expect(lessonPlace(modules, 'c')).toEqual({ title: 'c', moduleTitle: 'Wstęp', number: 2, count: 3 });
  expect(lessonPlace(modules, 'd')).toEqual({ title: 'd', moduleTitle: null, number: 3, count: 3 });
  expect(lessonPlace(modules, 'b')).toBeNull();
  expect(lessonPlace(undefined, 'a')).toBeNull();
});
