/*
 * Reports and updates one student's own practice in a course. The overview joins two sources: the
 * student's habit record, which holds streak, goal, points and reminder for all courses together,
 * and the practice record of each lesson in the asked course. The finish route changes that same
 * lesson record, which is how a later overview comes to show the lesson as completed. Goal and
 * reminder are written onto the habit object, so they do not depend on a course.
 */
import type { SentCompletion, SentOverview } from '#/learning/practice/api.ts';
import type { SentReminder } from '#/learning/reminder/queries.ts';
import { emit, found, Problem, routes } from '../base/index.ts';
import { courses } from '../courses/courses.ts';
import { lessonsOf } from '../courses/lessons.ts';
import type { User } from '../people/people.ts';
import { habitOf, type Habit } from './habits.ts';
import { completionOf, isReady, isUnlocked, practisedBy } from './progress.ts';
import { questionsOf } from './questions/index.ts';

/**
 * Five full weeks, today included. daysOf counts back from this number, so a different value
 * changes how far back the row reaches but not what it says about recent days.
 */
const DAYS_SHOWN = 35;

/** Today last: the streak, a day off before it, and every other day in the weeks before. */
const daysOf = ({ streak, sessionsToday }: Habit): boolean[] =>
  Array.from({ length: DAYS_SHOWN }, (_, index) => {
    // Index 34 is today (0 days ago) and index 0 is 34 days ago.
    const daysAgo = DAYS_SHOWN - 1 - index;
    // Today follows the session count alone, so a running streak does not mark it before the
    // student has practised.
    if (daysAgo === 0) return sessionsToday > 0;
    // The streak already counts today once there is a session, so one day less of it lies in the
    // past. A streak of 4 covers days 1 to 3 ago after today's session, and days 1 to 4 ago before
    // it.
    const end = sessionsToday > 0 ? streak - 1 : streak;
    // Day end + 1 fails both conditions and so is the day off. Earlier days are filled in by a
    // fixed pattern that drops multiples of three. With a streak of 4 and a session today, end is
    // 3: days 1, 2 and 3 are true, 4 is false, 5 true, 6 false, 7 and 8 true. With a streak of 0,
    // every day before today is false.
    return daysAgo <= end || (streak > 0 && daysAgo > end + 1 && daysAgo % 3 !== 0);
  });

/**
 * Reading has a side effect: practisedBy stores an empty record for each lesson the student has
 * not touched yet. The totals for due questions and mistakes are sums over this course only, while
 * streak, goal and points come from the habit and are the same whichever course is asked for. A
 * lesson without a last session is sent with no `last` at all rather than null, and `completion`
 * is present only in self-paced courses.
 */
function overviewOf(me: User, courseId: string): SentOverview {
  const course = found(courses(me.school), courseId);
  const mine = habitOf(me);
  // The lesson and its record stay paired, so the sums and the list below read the same sets.
  const lessons = lessonsOf(courseId).map((lesson) => ({ lesson, record: practisedBy(me, lesson) }));
  return {
    courseId,
    gamification: course.gamification ?? false,
    streak: { days: mine.streak, best: mine.best, todayDone: mine.sessionsToday > 0 },
    dailyGoal: { goal: mine.goal, done: mine.sessionsToday },
    points: mine.points,
    reviewDue: lessons.reduce((sum, { record }) => sum + record.due.size, 0),
    mistakes: lessons.reduce((sum, { record }) => sum + record.mistakes.size, 0),
    days: daysOf(mine),
    lessons: lessons.map(({ lesson, record: { mastery, due, last } }) => ({
      lessonId: lesson.id,
      questionCount: questionsOf(lesson.key).length,
      mastery,
      due: due.size,
      ...(last && { last }),
      ...(course.deliveryMode === 'SELF_PACED' && { completion: completionOf(me, lesson) }),
    })),
  };
}

/**
 * No route takes a student's id: each works on c.var.me, which has to be set before these handlers
 * run.
 */
export const practiceRoutes = routes()
  .get('/practice/me', (c) => c.json(overviewOf(c.var.me, c.req.query('courseId') ?? '')))

  .post('/practice/me/lessons/:lessonId/finish', async (c) => {
    const { me } = c.var;
    const { courseId } = await c.req.json<{ courseId: string }>();
    // The lesson is looked for within the course named in the body, so the two ids must belong
    // together.
    const lesson = found(lessonsOf(courseId), c.req.param('lessonId'));
    // Checked before readiness, so a closed lesson is refused with 409 even when its own quiz and
    // homework are done.
    if (!isUnlocked(me, lesson)) throw new Problem(409, 'lesson_not_ready');
    // A lesson that is open but not ready is no error: nothing is written or announced, and the
    // reply shows what is still to be done.
    if (isReady(me, lesson)) {
      // practisedBy hands out the stored record itself, so setting the flag here is enough to keep
      // it. In a self-paced course this is also what opens the next lesson.
      practisedBy(me, lesson).finished = true;
      emit(`user:${me.id}`, 'coverage', { courseId });
    }
    // Worked out after the write, so a lesson finished just now already comes back as completed.
    return c.json<SentCompletion>(completionOf(me, lesson));
  })

  .put('/practice/me/goal', async (c) => {
    const { dailyGoal } = await c.req.json<{ dailyGoal: number }>();
    // Refuses strings, fractions and a missing value as well as 0 and negative numbers. The
    // smallest goal is 1.
    if (!Number.isInteger(dailyGoal) || dailyGoal < 1) throw new Problem(400, 'invalid_goal');
    habitOf(c.var.me).goal = dailyGoal;
    return c.body(null, 204);
  })

  .get('/practice/me/reminder', (c) => c.json(habitOf(c.var.me).reminder))

  .put('/practice/me/reminder', async (c) => {
    const mine = habitOf(c.var.me);
    // The whole reminder is replaced: a field left out of the body is not carried over from the
    // old one.
    mine.reminder = await c.req.json<SentReminder>();
    return c.json(mine.reminder);
  });
