import type { SentSummary } from '#/learning/sessions/queries.ts';
import type { SessionItem } from '#/learning/sessions/types.ts';
import { emit, found, iso, now } from '../../base/index.ts';
import { courses } from '../../courses/courses.ts';
import { lessonsOf } from '../../courses/lessons.ts';
import type { User } from '../../people/people.ts';
import { endAttempt } from '../attempts.ts';
import { habitOf, keepAtIt } from '../habits.ts';
import { submit } from '../homework.ts';
import { outcomeOf } from '../interactive/play.ts';
import { completionOf, isReady, PASS_PERCENT, practisedBy } from '../progress.ts';
import { testOf } from '../tests.ts';
import { isCopy } from './grade.ts';
import { mySessions, type Session } from './records.ts';

const FLAWLESS_POINTS = 20;
const LEARNT_PERCENT = 4;
const FORGOTTEN_PERCENT = 3;

const percent = (correct: number, total: number) => Math.round((100 * correct) / Math.max(1, total));

const isRight = ({ verdicts }: Session, { position }: SessionItem) =>
  ['CORRECT', 'NEAR', 'KNOWN'].includes(verdicts.get(position) ?? '');

/** What the responses change in each lesson that they were about. */
function remember(me: User, session: Session, asked: SessionItem[]): SentSummary['mastery'] {
  const lessons = lessonsOf(session.courseId).filter(({ id }) => asked.some(({ lessonId }) => lessonId === id));
  return lessons.map((lesson) => {
    const record = practisedBy(me, lesson);
    const before = record.mastery;
    const mine = asked.filter(({ lessonId }) => lessonId === lesson.id);
    for (const item of mine) {
      if (!session.verdicts.has(item.position)) continue;
      const right = isRight(session, item);
      record.mastery = Math.min(100, Math.max(0, record.mastery + (right ? LEARNT_PERCENT : -FORGOTTEN_PERCENT)));
      for (const list of [record.due, record.mistakes]) list[right ? 'delete' : 'add'](item.questionId);
    }
    // Whoever has passed an interactive lesson has mastered it, however few its questions are.
    if (session.kind === 'INTERACTIVE' && record.finished) record.mastery = Math.max(record.mastery, PASS_PERCENT);
    record.last = { at: iso(), correct: mine.filter((item) => isRight(session, item)).length, total: mine.length };
    return { lessonId: lesson.id, before, after: record.mastery };
  });
}

/** In a self-paced course the quiz is what a lesson is completed with. */
function quizOf(me: User, { kind, courseId, lessonId }: Session, scorePercent: number): Pick<SentSummary, 'quiz'> {
  const isSelfPaced = found(courses(me.school), courseId).deliveryMode === 'SELF_PACED';
  if (kind !== 'LESSON' || !isSelfPaced) return {};
  const lesson = found(lessonsOf(courseId), lessonId!);
  const record = practisedBy(me, lesson);
  const { attempts, bestPercent } = record.quiz;
  record.quiz = { attempts: attempts + 1, bestPercent: Math.max(bestPercent ?? 0, scorePercent) };
  const passed = scorePercent >= PASS_PERCENT;
  if (passed && isReady(me, lesson)) record.finished = true;
  const lessonCompleted = passed && completionOf(me, lesson).completed;
  return { quiz: { scorePercent, passed, passPercent: PASS_PERCENT, lessonCompleted } };
}

function testResult(me: User, session: Session, correct: number, total: number): Pick<SentSummary, 'test'> {
  const { lessonId, passPercent, reveal, withheld } = testOf(me.school, session.testId!);
  const scorePercent = percent(correct, total);
  const passed = scorePercent >= passPercent;
  endAttempt(me, lessonId, session.id, { correct, questions: total, passed });
  return withheld ? {} : { test: { scorePercent, passed, reveal } };
}

export function finish(me: User, session: Session): SentSummary {
  if (session.summary) return session.summary;
  session.status = 'FINISHED';
  const asked = session.items.filter((item) => !isCopy(item));
  const missed = asked.filter((item) => !isRight(session, item));
  const [total, correct] = [asked.length, asked.length - missed.length];
  const base = { sessionId: session.id, kind: session.kind, total, correct, perfect: missed.length === 0 };

  if (session.kind === 'TEST') {
    const { streak, goal, sessionsToday } = habitOf(me);
    const unchanged = { streak: { days: streak, extendedToday: false }, dailyGoal: { goal, done: sessionsToday } };
    const result = testResult(me, session, correct, total);
    session.summary = { ...base, points: 0, ...unchanged, mastery: [], mistakes: [], ...result };
  } else {
    const earned = session.items.reduce((sum, { answer }) => sum + (answer?.points ?? 0), 0);
    const points = earned + (session.gamification && base.perfect ? FLAWLESS_POINTS : 0);
    const mistakes = missed
      .filter(({ position }) => session.verdicts.has(position))
      .map(({ questionId, prompt }) => ({ questionId, prompt }));
    const outcome =
      session.kind === 'INTERACTIVE' ? outcomeOf(me, session) : quizOf(me, session, percent(correct, total));
    const mastery = remember(me, session, asked);
    const answered = {
      answers: session.verdicts.size,
      correct: session.items.filter((item) => isRight(session, item)).length,
    };
    session.summary = { ...base, points, ...keepAtIt(me, points, answered), mastery, mistakes, ...outcome };
    if (session.assignmentId)
      submit(me, { assignmentId: session.assignmentId, content: `Powtórka: ${correct} z ${total}` });
  }
  emit(`user:${me.id}`, 'course.progress_changed', { courseId: session.courseId });
  return session.summary;
}

/** A test that nobody hands in is closed all the same once its time is up. */
export function closeOverdue(me: User) {
  for (const session of mySessions(me)) {
    if (session.status !== 'FINISHED' && Date.parse(session.deadlineAt ?? '') <= now()) finish(me, session);
  }
}
