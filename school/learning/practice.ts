import type { SentCompletion, SentOverview, SentReminder } from '../../src/learning/practice/api.ts';
import { emit, found, perSchool, Problem, routes } from '../base/index.ts';
import { courses } from '../directory.ts';
import { user, type User } from '../people.ts';
import { sowa } from '../schools.ts';
import { lessonsOf } from './lessons.ts';
import { completionOf, isReady, isUnlocked, practisedBy } from './progress.ts';

const DAYS_SHOWN = 35;

type Habit = {
  goal: number;
  sessionsToday: number;
  streak: number;
  best: number;
  points: { today: number; week: number };
  reminder: SentReminder;
};

const habit = (fields: Partial<Habit> = {}): Habit => ({
  goal: 1,
  sessionsToday: 0,
  streak: 0,
  best: 0,
  points: { today: 0, week: 0 },
  reminder: { enabled: false, time: '18:00' },
  ...fields,
});

const habits = perSchool<Map<string, Habit>>((school) =>
  school === sowa
    ? new Map([
        [
          user('zofia').id,
          habit({
            goal: 2,
            sessionsToday: 1,
            streak: 7,
            best: 12,
            points: { today: 35, week: 180 },
            reminder: { enabled: true, time: '18:00', timeZone: 'Europe/Warsaw' },
          }),
        ],
        [user('antek').id, habit({ streak: 1, best: 4, points: { today: 0, week: 20 } })],
      ])
    : new Map(),
);

function habitOf(me: User): Habit {
  const all = habits(me.school);
  const mine = all.get(me.id) ?? habit();
  all.set(me.id, mine);
  return mine;
}

/** Today last: the streak, a day off before it, and every other day in the weeks before. */
const daysOf = ({ streak, sessionsToday }: Habit): boolean[] =>
  Array.from({ length: DAYS_SHOWN }, (_, index) => {
    const daysAgo = DAYS_SHOWN - 1 - index;
    if (daysAgo === 0) return sessionsToday > 0;
    const end = sessionsToday > 0 ? streak - 1 : streak;
    return daysAgo <= end || (streak > 0 && daysAgo > end + 1 && daysAgo % 3 !== 0);
  });

function overviewOf(me: User, courseId: string): SentOverview {
  const course = found(courses(me.school), courseId);
  const mine = habitOf(me);
  const lessons = lessonsOf(courseId).map((lesson) => ({ lesson, record: practisedBy(me, lesson) }));
  return {
    courseId,
    gamification: course.gamification ?? false,
    streak: { days: mine.streak, best: mine.best, todayDone: mine.sessionsToday > 0 },
    dailyGoal: { goal: mine.goal, done: mine.sessionsToday },
    points: mine.points,
    reviewDue: lessons.reduce((sum, { record }) => sum + record.due, 0),
    mistakes: lessons.reduce((sum, { record }) => sum + record.mistakes, 0),
    days: daysOf(mine),
    lessons: lessons.map(({ lesson, record: { mastery, due, last } }) => ({
      lessonId: lesson.id,
      questionCount: lesson.questions ?? 0,
      mastery,
      due,
      ...(last && { last }),
      ...(course.deliveryMode === 'SELF_PACED' && { completion: completionOf(me, lesson) }),
    })),
  };
}

export const practiceRoutes = routes()
  .get('/practice/me', (c) => c.json(overviewOf(c.var.me, c.req.query('courseId') ?? '')))

  .post('/practice/me/lessons/:lessonId/finish', async (c) => {
    const { me } = c.var;
    const { courseId } = await c.req.json<{ courseId: string }>();
    const lesson = found(lessonsOf(courseId), c.req.param('lessonId'));
    if (!isUnlocked(me, lesson) || !isReady(me, lesson)) throw new Problem(409, 'lesson_not_ready');
    practisedBy(me, lesson).finished = true;
    emit(`user:${me.id}`, 'coverage', { courseId });
    return c.json<SentCompletion>(completionOf(me, lesson));
  })

  .put('/practice/me/goal', async (c) => {
    const { dailyGoal } = await c.req.json<{ dailyGoal: number }>();
    if (!Number.isInteger(dailyGoal) || dailyGoal < 1) throw new Problem(400, 'invalid_goal');
    habitOf(c.var.me).goal = dailyGoal;
    return c.body(null, 204);
  })

  .get('/practice/me/reminder', (c) => c.json(habitOf(c.var.me).reminder))

  .put('/practice/me/reminder', async (c) => {
    const mine = habitOf(c.var.me);
    mine.reminder = await c.req.json<SentReminder>();
    return c.json(mine.reminder);
  })

  .post('/questions/:questionId/flag', (c) => c.body(null, 204));
