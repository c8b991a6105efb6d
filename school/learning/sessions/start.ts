/*
 * Turns a request to practise into a session in the school's list, or refuses it with a Problem.
 * Control enters at start, which checks enrolment and then parts by kind: tests and interactive
 * lessons have their own paths, and the rest gets its questions from questionsFor. New sessions
 * are built and stored by open, while an unfinished lesson or task may be handed back instead. A
 * running test blocks other work in the same course, so that check comes before anything else is
 * opened or resumed. A reset also puts one begun test in place.
 */
import type { StartRequest } from '#/learning/sessions/types.ts';
import { found, idOf, iso, newId, now, onReset, Problem } from '../../base/index.ts';
import { courses } from '../../courses/courses.ts';
import { isEnrolled } from '../../courses/enrollments.ts';
import { lessonsOf } from '../../courses/lessons.ts';
import { user, type User } from '../../people/people.ts';
import { attemptsOf, beginAttempt, OPEN_TEST_SESSION } from '../attempts.ts';
import { assignmentOf } from '../homework.ts';
import { lessonToPlay } from '../interactive/play.ts';
import { isUnlocked, practisedBy, type Practised } from '../progress.ts';
import { questionOf, questionsOf, type LessonQuestion } from '../questions/index.ts';
import { refusal, testOf, type Test } from '../tests.ts';
import { mySessions, REPLACED, sessions, toItem, type Session } from './records.ts';

/**
 * Limits a lesson's quiz and the review that has nothing due; due questions, mistakes and tasks
 * come uncut.
 */
const SESSION_SIZE = 10;
const MINUTE_MS = 60_000;
/** A lesson left for longer begins anew. */
const LESSON_KEPT_MS = 24 * 60 * MINUTE_MS;

const refuse = (code: string, detail?: string) => new Problem(409, code, detail ? { detail } : {});

/** Every so many, so that a test has something of each of its lessons. */
function spread(questions: LessonQuestion[], count: number): LessonQuestion[] {
  // Taking 8 of 20 gives a step of 2.5 and the indexes 0, 2, 5, 7, 10, 12, 15 and 17. With fewer
  // questions than asked for, the step is 1 and they are all taken once.
  const step = Math.max(1, questions.length / count);
  return Array.from({ length: Math.min(count, questions.length) }, (_, index) => questions[Math.floor(index * step)]!);
}

/**
 * Questions stay grouped in the order of the lessons, which is what lets spread reach across them.
 */
const questionsOfLessons = (courseId: string, lessonIds: string[]) =>
  lessonIds.flatMap((id) => questionsOf(found(lessonsOf(courseId), id).key));

/** What was practised before and is to be asked again: all of it, as the overview counts it. */
function toRepeat(me: User, courseId: string, which: 'due' | 'mistakes'): LessonQuestion[] {
  const practised = lessonsOf(courseId).map((lesson): [string, Practised] => [lesson.key, practisedBy(me, lesson)]);
  const asked = practised.flatMap(([, record]) => [...record[which]]).map(questionOf);
  // An empty list of mistakes stays empty, and start then refuses. A review with nothing due goes
  // on to lessons with some mastery and takes up to ten questions spread over them.
  if (asked.length > 0 || which === 'mistakes') return asked;
  const known = practised.filter(([, { mastery }]) => mastery > 0).flatMap(([key]) => questionsOf(key));
  return spread(known, SESSION_SIZE);
}

function questionsFor(me: User, { kind, courseId, lessonId, assignmentId }: StartRequest): LessonQuestion[] {
  // A task decides before the kind does: its practice lessons give the questions, whatever kind
  // came with it.
  if (assignmentId) return questionsOfLessons(courseId, assignmentOf(me, assignmentId).practiceLessonIds ?? []);
  if (kind === 'REVIEW') return toRepeat(me, courseId, 'due');
  if (kind === 'MISTAKES') return toRepeat(me, courseId, 'mistakes');
  // TEST and INTERACTIVE have left start by now, so what fails here is an unknown kind or a LESSON
  // without its id.
  if (kind !== 'LESSON' || !lessonId) throw new Problem(400, 'unknown_kind');
  const lesson = found(lessonsOf(courseId), lessonId);
  if (!isUnlocked(me, lesson)) throw new Problem(403, 'lesson_locked');
  return questionsOf(lesson.key).slice(0, SESSION_SIZE);
}

function open(me: User, questions: LessonQuestion[], fields: Pick<Session, 'kind' | 'courseId'> & Partial<Session>) {
  const { gamification = false } = found(courses(me.school), fields.courseId);
  // The given fields come last and win over these defaults, which is how the session made on reset
  // gets its fixed id.
  const session: Session = {
    id: newId(),
    studentId: me.id,
    status: 'IN_PROGRESS',
    gamification,
    verdicts: new Map(),
    startedAt: now(),
    items: questions.map(toItem),
    ...fields,
  };
  sessions(me.school).push(session);
  return session;
}

function openTest(me: User, test: Test, fields: Partial<Session> = {}): Session {
  const { id: testId, courseId, lessonId, closesAt, timeLimitMinutes, sourceLessonIds, questionCount } = test;
  // The earlier end counts: 40 minutes begun 10 minutes before closing leave 10. A test with
  // neither a closing date nor a limit gets no deadlineAt.
  const ends = [
    ...(closesAt ? [Date.parse(closesAt)] : []),
    ...(timeLimitMinutes ? [now() + timeLimitMinutes * MINUTE_MS] : []),
  ];
  const deadline = ends.length > 0 ? { deadlineAt: iso(Math.min(...ends)) } : {};
  const questions = spread(questionsOfLessons(courseId, sourceLessonIds), questionCount);
  return open(me, questions, { kind: 'TEST', courseId, lessonId, testId, ...deadline, ...fields });
}

function startTest(me: User, testId: string): Session {
  const test = testOf(me.school, testId);
  const refused = refusal(me, test);
  if (refused) throw refuse('test_refused', refused);
  // refusal lets a student with an open session through, so a test already running has to be
  // caught here.
  if (attemptsOf(me, test.lessonId).openSessionId) {
    throw refuse('test_in_progress', 'Ten sprawdzian już trwa. Wróć do niego z zakładki Nauka.');
  }
  const session = openTest(me, test);
  // The attempt is filed under the test's lesson and needs the id of the session, so the session
  // is opened first.
  beginAttempt(me, test.lessonId, session.id);
  return session;
}

/** An interactive lesson goes on where it was left, on whatever phone. */
function startLesson(me: User, courseId: string, lessonId: string): Session {
  const lesson = found(lessonsOf(courseId), lessonId);
  if (!isUnlocked(me, lesson)) throw new Problem(403, 'lesson_locked');
  const begun = mySessions(me).find(
    (one) => one.kind === 'INTERACTIVE' && one.lessonId === lessonId && one.status === 'IN_PROGRESS',
  );
  // The day is counted from the start of the lesson, not from the last thing done in it.
  if (begun && now() - begun.startedAt < LESSON_KEPT_MS) return begun;
  // Without this the old session would still match the search above and could be found before the
  // new one.
  if (begun) begun.status = REPLACED;
  return open(me, [], { kind: 'INTERACTIVE', courseId, lessonId, ...lessonToPlay(lesson) });
}

export function start(me: User, request: StartRequest): Session {
  const { kind, courseId, lessonId, testId, assignmentId } = request;
  if (!isEnrolled(me, courseId)) throw new Problem(403, 'not_enrolled');
  // This goes ahead of the check below, since startTest answers for a running test itself.
  if (kind === 'TEST') return startTest(me, testId ?? '');
  // Only sessions of the same course count, so a test in one course doesn't stop practice in
  // another.
  const inProgress = mySessions(me).filter((one) => one.courseId === courseId && one.status === 'IN_PROGRESS');
  if (inProgress.some((one) => one.kind === 'TEST')) {
    throw refuse('test_in_progress', 'Najpierw oddaj sprawdzian, który trwa.');
  }
  if (kind === 'INTERACTIVE') return startLesson(me, courseId, lessonId ?? '');
  // A task is taken up where it was left.
  const begun = assignmentId && inProgress.find((one) => one.assignmentId === assignmentId);
  if (begun) return begun;
  const questions = questionsFor(me, request);
  // Refusing before open keeps a session without questions out of the list.
  if (questions.length === 0) throw refuse('nothing_to_practise', 'Nie ma tu jeszcze pytań dla Ciebie.');
  return open(me, questions, { kind, courseId, lessonId, assignmentId });
}

// Hania began a test and left it in the middle.
onReset(() => {
  // openTest is called directly, past refusal and beginAttempt. The id is the constant from
  // attempts.ts, so it is known there without looking the session up.
  const hania = user('hania');
  openTest(hania, testOf(hania.school, idOf('test/diagnoza')), { id: OPEN_TEST_SESSION });
});
