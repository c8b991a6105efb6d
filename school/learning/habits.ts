// How each student keeps at it: the streak, today's sessions against the daily goal, the points, the reminder.

import type { SentReminder } from '#/learning/reminder/queries.ts';
import type { SessionSummary } from '#/learning/sessions/types.ts';
import { perSchool } from '../base/index.ts';
import { user, type User } from '../people/people.ts';
import { sowa } from '../people/schools.ts';

export type Habit = {
  goal: number;
  sessionsToday: number;
  answersToday: { answers: number; correct: number };
  streak: number;
  best: number;
  points: { today: number; week: number };
  reminder: SentReminder;
};

/**
 * The spread is shallow, so a caller who passes `points` or `reminder` must give the whole object.
 * The nested defaults are made anew on each call, so students don't share them.
 */
const habit = (fields: Partial<Habit> = {}): Habit => ({
  goal: 1,
  sessionsToday: 0,
  answersToday: { answers: 0, correct: 0 },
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
            answersToday: { answers: 12, correct: 10 },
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

/**
 * Returns the stored object itself, not a copy. A default is stored on first use, so that what
 * `keepAtIt` changes in it is kept.
 */
export function habitOf(me: User): Habit {
  const all = habits(me.school);
  const mine = all.get(me.id) ?? habit();
  all.set(me.id, mine);
  return mine;
}

/** One more session is finished today. */
export function keepAtIt(
  me: User,
  points: number,
  { answers, correct }: Habit['answersToday'],
): Pick<SessionSummary, 'streak' | 'dailyGoal'> {
  const mine = habitOf(me);
  // Must be read before the count goes up, since only the day's first session extends the streak.
  // Antek, with none today, goes from 1 to 2; his next session leaves it at 2.
  const extendedToday = mine.sessionsToday === 0;
  mine.sessionsToday++;
  mine.answersToday = { answers: mine.answersToday.answers + answers, correct: mine.answersToday.correct + correct };
  if (extendedToday) mine.streak++;
  // Comes after the streak has grown, so that a new record counts at once. Antek's best stays 4
  // while his streak is 2.
  mine.best = Math.max(mine.best, mine.streak);
  mine.points = { today: mine.points.today + points, week: mine.points.week + points };
  // `done` isn't capped at the goal: Zofia's next session makes it 2 of 2, and another 3 of 2.
  return {
    streak: { days: mine.streak, extendedToday },
    dailyGoal: { goal: mine.goal, done: mine.sessionsToday },
  };
}
