import { describe, expect, test } from 'vitest';
import type { CurriculumModule } from '#/courses/curriculum/types';
import type { FragmentStatus, PracticeSession, SessionItem } from '#/learning/sessions/types';
import { repeatsExplanation } from '#/player/interactive/copy/answers';
import { lessonShare, questionPlace, screensPrimaryLabel } from '#/player/interactive/copy/progress';
import {
  checkIntroText,
  lessonMinutes,
  lessonPlace,
  partsWord,
  resumeLine,
  welcomeLead,
} from '#/player/interactive/copy/welcome';
import { parseMarkdown } from './markdown/parse';
import type { FragmentScreen } from './screens/types';
import { introBlocks, screenTitle } from './titles';

const item = (position: number, fields: Partial<SessionItem> = {}) => ({ position, ...fields }) as SessionItem;
const check = (position: number, answered = false) =>
  item(position, { role: 'CHECK', fragmentId: 'a', ...(answered && { answer: { result: 'WRONG', explanation: '' } }) });

const session = (statuses: Record<string, FragmentStatus>, items: SessionItem[] = []) => {
  const fragments = Object.entries(statuses).map(([fragmentId, status]) => ({ fragmentId, status }));
  return { items, interactive: { fragments } } as PracticeSession;
};
const at = (fragmentId: string, screenIndex = 0) => ({ fragmentId, screenIndex });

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

test('the length of a lesson in minutes', () => {
  const lengths = [lessonMinutes(0, 0), lessonMinutes(6, 0), lessonMinutes(10, 5), lessonMinutes(20, 10)];
  expect(lengths).toEqual([2, 3, 7, 14]);
});

test.each([
  [
    { minutes: 10, screens: 8, questions: 0 },
    'Krótka lekcja na około 10 minut. Przeczytasz ją w swoim tempie, bez pytań na koniec.',
  ],
  [
    { minutes: 11, screens: 8, questions: 3 },
    'Lekcja na około 11 minut. Najpierw poznasz temat, a na koniec sprawdzisz się w kilku pytaniach.',
  ],
  [
    { minutes: 2, screens: 0, questions: 3 },
    'Krótki trening na około 2 minuty. Odpowiesz na 3 pytania i sprawdzisz, co już wiesz.',
  ],
])('the welcome to a lesson of %o', (length, lead) => {
  expect(welcomeLead(length)).toBe(lead);
});

test('texts on the way', () => {
  expect(resumeLine(0, 4)).toBe('Wracasz tam, gdzie skończyłeś. Reszta lekcji czeka.');
  expect(resumeLine(2, 5)).toBe('Wracasz tam, gdzie skończyłeś. Masz już za sobą 2 z 5 części lekcji.');
  expect(checkIntroText(22)).toMatch(/^Na koniec przed Tobą 22 pytania\. Odpowiadasz bez zaglądania/);
  expect([1, 4, 5].map(partsWord)).toEqual(['część lekcji', 'części lekcji', 'części lekcji']);
});

test('a first heading that repeats the title goes', () => {
  const titled = parseMarkdown('### **Pętle**  w  `C`\n\na\n\n# Pętle w C');
  expect(introBlocks(titled, 'pętle w c')).toEqual(titled.slice(1));
  expect(introBlocks(titled, 'Pętle')).toEqual(titled);
  expect(introBlocks([], '')).toEqual([]);
});

test.each<[FragmentScreen['type'], string, string | null, string | null]>([
  ['CODE', ' Pętla for ', 'Pętle', 'Pętla for'],
  ['CODE', 'Kod:', 'Pętle', null],
  ['CODE', '!!!', null, '!!!'],
  ['TEXT', '!!!', null, null],
  ['DIAGRAM', 'Schemat', ' Pętle ', 'Pętle'],
  ['DIAGRAM', 'Schemat', ' ', null],
])('the title of a %s screen with the caption "%s" in "%s": %s', (type, caption, fragment, title) => {
  expect(screenTitle({ id: 'a', type, caption }, fragment)).toBe(title);
});

test.each([
  ['Pętla for powtarza instrukcje', 'Instrukcje powtarzane w pętli', true],
  ['Pętla for powtarza instrukcje', 'Zmienna i jest licznikiem, który rośnie o jeden', false],
  ['To do', 'To do', false],
  ['Pętla', null, false],
])('"%s" is repeated by "%s": %s', (explanation, quote, repeats) => {
  expect(repeatsExplanation(explanation, quote)).toBe(repeats);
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
