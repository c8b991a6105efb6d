/*
 * Answers what the app asks about tests: which ones a course has, how the student stands with one
 * of them, and which code exams the Python course offers. The rules and the attempts live in other
 * modules; the routes here join them and leave out what students mustn't see.
 */
import type { SentTest, SentTestState } from '#/learning/tests/queries.ts';
import type { CodeExam } from '#/learning/tests/types.ts';
import { at, routes } from '../base/index.ts';
import { courseIds } from '../courses/courses.ts';
import { lessonOf } from '../courses/lessons.ts';
import { attemptsOf } from './attempts.ts';
import { closeOverdue } from './sessions/finish.ts';
import { isOpen, refusal, testOf, testsOf, type Test } from './tests.ts';

/**
 * Built on each request, so the exam that is open stays so for another seven days from now.
 */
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

function toSent(test: Test): SentTest {
  // withheld is taken off, so the app isn't told that results are being kept back.
  const { withheld: _, ...sent } = test;
  return { ...sent, open: isOpen(test) };
}

export const testRoutes = routes()
  .get('/practice/tests', (c) => c.json(testsOf(c.var.me.school, c.req.query('courseId')).map(toSent)))

  .get('/practice/tests/:testId/my', (c) => {
    const { me } = c.var;
    // Has to come before the attempts are read, or a session past its deadline would still count
    // as open.
    closeOverdue(me);
    const one = testOf(me.school, c.req.param('testId'));
    const refused = refusal(me, one);
    const mine = attemptsOf(me, one.lessonId);
    // best stands after the spread of mine to replace it; undefined then drops out of the JSON.
    return c.json<SentTestState>({
      testId: one.id,
      maxAttempts: one.maxAttempts,
      canStart: !refused && !mine.openSessionId,
      refusal: refused,
      ...mine,
      best: one.withheld ? undefined : mine.best,
    });
  })

  .get('/code-tasks/courses/:courseId/tree', (c) =>
    c.json(c.req.param('courseId') === courseIds.python ? { exams: codeExams() } : {}),
  );
