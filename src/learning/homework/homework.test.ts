import { describe, expect, test } from 'vitest';
import { NETWORK_TEXT } from '#/api/error-text';
import { ApiError } from '#/api/problems';
import type { PathModule } from '../path/types';
import { LINK_TEXT, submitErrorText, validateAnswer, validateSubmission } from './hand-in';
import {
  attemptsOf,
  homeworkAction,
  homeworkItems,
  latestSubmissions,
  learnTabBadge,
  lessonTasks,
  openHomework,
  pickerLessons,
  submissionLanded,
  tasksOfLesson,
} from './rules';
import { attemptLabel, homeworkChip, homeworkMeta, submitActionLabel } from './texts';
import type { Assignment, HomeworkItem, Submission, SubmissionAttachment } from './types';

const now = new Date(2025, 2, 4, 12);
const day = (days: number) => new Date(2025, 2, 4 + days, 9, 5).toISOString();

const assignment = (fields: Partial<Assignment> = {}): Assignment => ({
  id: 'a',
  courseId: 'c',
  lessonId: null,
  studentId: null,
  title: 'Zadanie',
  instructions: null,
  dueAt: null,
  allowLateSubmission: true,
  submissionForm: 'TEXT',
  points: 10,
  practiceLessonIds: [],
  status: 'PUBLISHED',
  createdAt: day(-9),
  aiLabel: null,
  codeTask: null,
  ...fields,
});

const submission = (fields: Partial<Submission> = {}): Submission => ({
  id: 's',
  assignmentId: 'a',
  courseId: 'c',
  studentId: 'z',
  attempt: 1,
  attachments: [],
  submittedAt: day(-1),
  status: 'SUBMITTED',
  grade: null,
  returnedFeedback: null,
  returnedAt: null,
  ...fields,
});

const graded = { grade: { points: 8, feedback: null, gradedBy: null, gradedAt: day(0) }, status: 'GRADED' } as const;
const returned = { status: 'RETURNED' } as const;

describe('a task', () => {
  test.each<[string, Partial<Assignment>, Partial<Submission> | null, string, string, string, string]>([
    ['to do', { dueAt: day(1) }, null, 'todo', 'do zrobienia', 'termin jutro 9:05 · 10 pkt', 'submit'],
    ['late, still taken', { dueAt: day(-1) }, null, 'overdue', 'po terminie', '10 pkt', 'submit'],
    ['too late', { dueAt: day(-1), allowLateSubmission: false }, null, 'closed', 'zamknięte', '10 pkt', 'none'],
    ['closed', { status: 'CLOSED' }, null, 'closed', 'zamknięte', '10 pkt', 'none'],
    ['handed in before it was due', { dueAt: day(-1) }, {}, 'submitted', 'oddane', 'oddane wczoraj · 10 pkt', 'none'],
    ['returned', { dueAt: day(-1) }, returned, 'returned', 'do poprawy', 'termin po terminie · 10 pkt', 'resubmit'],
    ['returned, then closed', { status: 'CLOSED' }, returned, 'closed', 'zamknięte', '10 pkt', 'none'],
    ['graded', {}, graded, 'graded', 'ocenione 8/10', '10 pkt', 'none'],
    ['graded without points', {}, { status: 'GRADED' }, 'graded', 'ocenione', '10 pkt', 'none'],
    ['of practice', { submissionForm: 'PRACTICE' }, null, 'todo', 'do zrobienia', 'powtórka · 10 pkt', 'practice'],
    ['of code', { codeTask: { status: 'TODO' } }, null, 'todo', 'do zrobienia', '10 pkt', 'none'],
  ])('%s', (_, task, handIn, state, chip, meta, action) => {
    const [item] = homeworkItems([assignment(task)], handIn ? [submission(handIn)] : [], now);
    expect(item?.state).toBe(state);
    expect(homeworkChip(item!).label).toBe(chip);
    expect(homeworkMeta(item!, now)).toBe(meta);
    expect(homeworkAction(item!)).toBe(action);
  });
});

test('what needs doing stands first, the nearest date before the others, and drafts stay hidden', () => {
  const tasks = [
    assignment({ id: 'closed', status: 'CLOSED' }),
    assignment({ id: 'undated' }),
    assignment({ id: 'in 3 days', dueAt: day(3) }),
    assignment({ id: 'in 1 day', dueAt: day(1) }),
    assignment({ id: 'draft', status: 'DRAFT' }),
    assignment({ id: 'late', dueAt: day(-2) }),
    assignment({ id: 'returned' }),
  ];
  const items = homeworkItems(tasks, [submission({ assignmentId: 'returned', ...returned })], now);
  expect(items.map((item) => item.assignment.id)).toEqual([
    'returned',
    'late',
    'in 1 day',
    'in 3 days',
    'undated',
    'closed',
  ]);
  expect(openHomework(items)).toBe(5);
});

test('the latest hand-in is the highest attempt, whenever it came', () => {
  const all = [
    submission({ id: 'second', attempt: 2, submittedAt: day(-1) }),
    submission({ id: 'third', attempt: 3, submittedAt: day(-3) }),
    submission({ id: 'second again', attempt: 2, submittedAt: day(0) }),
  ];
  expect(latestSubmissions(all).get('a')?.id).toBe('third');
  expect(attemptsOf(all, 'a').map(({ id }) => id)).toEqual(['third', 'second again', 'second']);
  expect(attemptLabel(submission(graded), 10)).toBe('ocenione 8/10 pkt');
});

test.each([
  [[0, -1], undefined],
  [[3, 4], 7],
  [[99], 99],
  [[50, 60, -3], '99+'],
])('open tasks of %o give the badge %s', (counts, badge) => {
  expect(learnTabBadge(counts)).toBe(badge);
});

const files = (count: number, fields = {}) => ({ busy: false, failed: false, count, ...fields });
const silent = { ok: false, error: null };
const tooLong = { ok: false, error: 'Za długie — najwyżej 60 000 znaków.' };
test.each<[string, object, object]>([
  ['text', validateAnswer('TEXT', '  34 m  ', files(0)), { ok: true, value: '34 m' }],
  ['files alone', validateAnswer('TEXT', ' ', files(1)), { ok: true, value: '' }],
  ['nothing', validateAnswer('TEXT', ' ', files(0)), silent],
  ['an upload under way', validateAnswer('TEXT', 'a', files(1, { busy: true })), silent],
  ['a failed upload', validateAnswer('TEXT', 'a', files(1, { failed: true })), silent],
  ['a file task with text only', validateAnswer('FILE', 'a', files(0)), silent],
  ['a book', validateAnswer('TEXT', 'a'.repeat(60_001), files(0)), tooLong],
  [
    'a link',
    validateSubmission('LINK', ' HTTPS://arkusz.pl/kroliki?x=1#y '),
    { ok: true, value: 'HTTPS://arkusz.pl/kroliki?x=1#y' },
  ],
  ['a bare address', validateAnswer('LINK', 'arkusz.pl', files(0)), { ok: false, error: LINK_TEXT }],
  ['a host without a dot', validateAnswer('LINK', 'https://arkusz', files(0)), { ok: false, error: LINK_TEXT }],
  ['a name in the address', validateAnswer('LINK', 'https://ja@arkusz.pl', files(0)), { ok: false, error: LINK_TEXT }],
  ['a link as long as a book', validateAnswer('LINK', 'a'.repeat(60_001), files(0)), tooLong],
])('a hand-in of %s is checked', (_, check, expected) => {
  expect(check).toEqual(expected);
});

test.each<[number, object | null, string]>([
  [0, { detail: 'Network request failed', code: 'network' }, NETWORK_TEXT],
  [409, { detail: 'assignment_closed' }, 'To zadanie jest już zamknięte.'],
  [409, { detail: ' assignment_closed ', code: 'conflict' }, 'To zadanie jest już zamknięte.'],
  [413, { code: 'file_too_large' }, 'Plik jest za duży.'],
  [413, { detail: 'Ten plik waży tyle co słoń.', code: 'file_too_large' }, 'Ten plik waży tyle co słoń.'],
  [503, { detail: 'Ten plik waży tyle co słoń.' }, 'Serwer nie odpowiada. Spróbuj za chwilę.'],
  [429, { detail: 'Wolniej.' }, 'Za dużo prób. Spróbuj za chwilę.'],
  [422, { detail: 'some_new_code' }, 'Nie udało się oddać pracy. Spróbuj ponownie.'],
  [404, null, 'To zadanie nie jest już dostępne.'],
])('a refusal of %i with %o reads "%s"', (status, body, text) => {
  expect(submitErrorText(new ApiError('', status, body))).toBe(text);
});

const file = (id: string, feedback = false) => ({ id, feedback }) as SubmissionAttachment;

test('a hand-in without a reply has arrived if the newest is another one that waits, with the same text and files', () => {
  const stored = [
    submission({ id: 'old', content: 'b', ...returned }),
    submission({ id: 'new', attempt: 2, content: 'a ', attachments: [file('f'), file('t', true)] }),
  ];
  const landed = (content: string, before: string | null, ...ids: string[]) =>
    submissionLanded(stored, 'a', content, before, ids);
  expect(landed(' a', 'old', 'f')).toBe(true);
  expect([landed('a', 'new', 'f'), landed('b', 'old', 'f'), landed('a', 'old'), landed('a', 'old', 'g')]).not.toContain(
    true,
  );
  expect(submissionLanded(stored.slice(0, 1), 'a', 'b', null)).toBe(false);
});

const module = (title: string, ...lessonIds: string[]) =>
  ({ id: title, title, nodes: lessonIds.map((lessonId) => ({ lessonId, title: `Lekcja ${lessonId}` })) }) as PathModule;

const count = (lessonId: string | null, open: number) => ({ lessonId, open, total: 5 });

test('lessons with open tasks stand in the order of the path, the course first and strangers last', () => {
  const summary = { open: 7, lessons: [count('x', 1), count('b', 2), count('a', 3), count('c', 0), count(null, 1)] };
  const lessons = pickerLessons(summary, { modules: [module('Liczby', 'a', 'c'), module('Figury', 'b', 'a')] });
  expect(lessons.map(({ title, module: where, open }) => [title, where, open])).toEqual([
    ['Zadania kursu', null, 1],
    ['Lekcja a', 'Liczby', 3],
    ['Lekcja b', 'Figury', 2],
    ['Lekcja', null, 1],
  ]);
  expect(pickerLessons(undefined, { modules: [module('Liczby', 'a')] })).toEqual([]);
});

const taskOf = (id: string, lessonId: string | null, practiceLessonIds: string[] = [], submissionForm = 'TEXT') =>
  ({ assignment: { id, lessonId, practiceLessonIds, submissionForm } }) as unknown as HomeworkItem;

const ids = (tasks: HomeworkItem[]) => tasks.map((one) => one.assignment.id);

test('a lesson has its own tasks and those that practise it, but no reports', () => {
  const items = [
    taskOf('own', 'a'),
    taskOf('practice', 'b', ['a']),
    taskOf('course', null),
    taskOf('report', 'a', [], 'REPORT'),
  ];
  expect(ids(tasksOfLesson(items, 'a'))).toEqual(['own', 'practice']);
  expect([ids(lessonTasks(items, 'a')), ids(lessonTasks(items, null))]).toEqual([['own'], ['course']]);
});

test.each([
  [undefined, 'Wybierz lekcję i zadanie'],
  [0, 'Wszystko oddane'],
  [1, '1 otwarte'],
  [5, '5 otwartych'],
  [22, '22 otwarte'],
])('%s open tasks: %s', (open, label) => expect(submitActionLabel(open)).toBe(label));
