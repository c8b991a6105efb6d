import { appClient, call } from '#/api/client';
import { withDefaults } from '#/api/requests/http';
import type { LessonCompletion, LessonPractice, PracticeOverview } from './types';

export type SentCompletion = Omit<LessonCompletion, 'quiz' | 'test'> & {
  quiz: Omit<LessonCompletion['quiz'], 'bestPct'> & { bestPercent?: number | null };
  test?: { passed: boolean } | null;
};
/** What only a course with points has. */
type Game = Pick<PracticeOverview, 'streak' | 'dailyGoal' | 'points' | 'days'>;
export type SentOverview = Omit<PracticeOverview, 'lessons' | keyof Game> &
  Partial<Game> & {
    lessons: (Omit<LessonPractice, 'last' | 'completion'> & {
      last?: LessonPractice['last'];
      completion?: SentCompletion | null;
    })[];
  };

const NO_GAME: Game = {
  streak: { days: 0, best: 0, todayDone: false },
  dailyGoal: { goal: 1, done: 0 },
  points: { today: 0, week: 0 },
  days: [],
};

const NO_TASKS = {
  quiz: { passed: false, attempts: 0, questionCount: 0, passPercent: 0 },
  assignments: { total: 0, done: 0 },
};

const toCompletion = (sent: SentCompletion): LessonCompletion => {
  const { lessonId, quiz, assignments, test, completed } = withDefaults(sent, NO_TASKS);
  const { passed, bestPercent, attempts, questionCount, passPercent } = quiz;
  return {
    lessonId,
    quiz: { passed, bestPct: bestPercent ?? null, attempts, questionCount, passPercent },
    assignments,
    test: test ? { passed: test.passed } : null,
    completed,
  };
};

export async function getMyPractice(courseId: string): Promise<PracticeOverview> {
  const overview = await call<SentOverview>(appClient().GET('/practice/me', { params: { query: { courseId } } }));
  const { lessons, ...practice } = withDefaults(overview, { ...NO_GAME, lessons: [] });
  return {
    ...practice,
    lessons: lessons.map(({ last, completion, ...lesson }) => ({
      ...lesson,
      last: last ?? null,
      completion: completion ? toCompletion(completion) : null,
    })),
  };
}

export const finishLesson = async (lessonId: string, courseId: string | null | undefined) =>
  toCompletion(
    await call<SentCompletion>(
      appClient().POST('/practice/me/lessons/{lessonId}/finish', {
        params: { path: { lessonId } },
        body: { courseId },
      }),
    ),
  );

export async function setDailyGoal(dailyGoal: number): Promise<void> {
  await call(appClient().PUT('/practice/me/goal', { body: { dailyGoal } }));
}
