// Tests of the courses: one passed, one open, one in progress, one failed for good, one still ahead.
import type { SentTest, SentTestState } from '../../src/learning/tests/api.ts';
import type { CodeExam } from '../../src/learning/tests/types.ts';
import { at, found, idOf, now, perSchool, routes } from '../base/index.ts';
import { courseIds } from '../directory.ts';
import type { User } from '../people.ts';
import { sowa } from '../schools.ts';
import { attemptsOf } from './attempts.ts';
import { lessonOf, lessonsOf } from './lessons.ts';
import { isUnlocked } from './progress.ts';

type Test = Omit<SentTest, 'open'>;

const plan = (lesson: string, sources: string[], fields: Partial<Test> = {}): Test => ({
  id: idOf(`test/${lesson}`),
  courseId: lessonOf(lesson).courseId,
  lessonId: lessonOf(lesson).id,
  sourceLessonIds: sources.map((key) => lessonOf(key).id),
  questionCount: 12,
  timeLimitMinutes: 30,
  maxAttempts: 2,
  passPercent: 60,
  reveal: 'AFTER_CLOSE',
  status: 'PUBLISHED',
  ...fields,
});

const tests = perSchool<Test[]>((school) =>
  school === sowa
    ? [
        plan('ulamki-sprawdzian', ['ulamki', 'procenty'], { opensAt: at(-24, '08:00'), closesAt: at(-10, '20:00') }),
        plan('potegi-sprawdzian', ['potegi', 'pierwiastki', 'rownania'], {
          questionCount: 15,
          timeLimitMinutes: 40,
          opensAt: at(-1, '08:00'),
          closesAt: at(3, '20:00'),
          reveal: 'AFTER_PASS',
        }),
        plan('probny-egzamin', ['trojkaty', 'pitagoras', 'bryly'], {
          questionCount: 21,
          timeLimitMinutes: 100,
          maxAttempts: 1,
          opensAt: at(9, '09:00'),
          closesAt: at(9, '12:00'),
        }),
        plan('python-sprawdzian', ['listy', 'funkcje'], { timeLimitMinutes: null, reveal: 'IMMEDIATE' }),
        { ...plan('probny-egzamin', [], { status: 'DRAFT' }), id: idOf('test/draft') },
      ]
    : [],
);

const isOpen = ({ opensAt, closesAt, status }: Test) =>
  status === 'PUBLISHED' && (!opensAt || Date.parse(opensAt) <= now()) && (!closesAt || Date.parse(closesAt) > now());

const dayOf = new Intl.DateTimeFormat('pl-PL', { day: 'numeric', month: 'long' });
const timeOf = new Intl.DateTimeFormat('pl-PL', { hour: 'numeric', minute: '2-digit' });

/** A test with dates opens for everyone at once, one without them after the lessons before it. */
const isAhead = (student: User, { opensAt, courseId, lessonId }: Test) =>
  !opensAt && !isUnlocked(student, found(lessonsOf(courseId), lessonId));

function refusal(student: User, test: Test): string | null {
  const mine = attemptsOf(student, test.lessonId);
  const opensAt = Date.parse(test.opensAt ?? '');
  if (opensAt > now()) return `Sprawdzian otworzy się ${dayOf.format(opensAt)} o ${timeOf.format(opensAt)}.`;
  if (!isOpen(test)) return 'Sprawdzian jest już zamknięty.';
  if (isAhead(student, test)) return 'Najpierw zalicz wcześniejsze lekcje.';
  if (mine.best?.passed) return 'Sprawdzian już zaliczony. Można świętować.';
  return mine.attempts >= test.maxAttempts && !mine.openSessionId ? 'Wszystkie podejścia wykorzystane.' : null;
}

const codeExams = (): CodeExam[] => [
  {
    examKey: 'kalkulator',
    lessonId: lessonOf('warunki').id,
    title: 'Kalkulator, który się nie obraża',
    status: 'GRADED',
    result: { points: 17, maxPoints: 20, passed: true },
    timeLimitMinutes: 45,
    attemptsLeft: 0,
    startable: false,
    window: 'NONE',
    available: true,
  },
  {
    examKey: 'waz',
    lessonId: lessonOf('petle').id,
    title: 'Wąż na czas',
    status: 'NOT_STARTED',
    timeLimitMinutes: 60,
    attemptsLeft: 1,
    startable: true,
    window: 'OPEN',
    available: true,
    availableUntil: at(7, '20:00'),
  },
];

export const testRoutes = routes()
  .get('/practice/tests', (c) => {
    const ofCourse = tests(c.var.me.school).filter(({ courseId }) => courseId === c.req.query('courseId'));
    return c.json<SentTest[]>(ofCourse.map((one) => ({ ...one, open: isOpen(one) })));
  })

  .get('/practice/tests/:testId/my', (c) => {
    const { me } = c.var;
    const one = found(tests(me.school), c.req.param('testId'));
    const refused = refusal(me, one);
    const mine = attemptsOf(me, one.lessonId);
    return c.json<SentTestState>({
      testId: one.id,
      maxAttempts: one.maxAttempts,
      canStart: !refused && !mine.openSessionId,
      refusal: refused,
      ...mine,
    });
  })

  .get('/code-tasks/courses/:courseId/tree', (c) =>
    c.json(c.req.param('courseId') === courseIds.python ? { exams: codeExams() } : {}),
  );
