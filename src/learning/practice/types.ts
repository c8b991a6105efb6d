/** What a student must do to complete a lesson of a self-paced course. */
export type LessonCompletion = {
  lessonId: string;
  quiz: { passed: boolean; bestPct: number | null; attempts: number; questionCount: number; passPercent: number };
  assignments: { total: number; done: number };
  test: { passed: boolean } | null;
  completed: boolean;
};

export type LessonPractice = {
  lessonId: string;
  questionCount: number;
  /** Percent. */
  mastery: number;
  /** Questions due for review. */
  due: number;
  last: { at: string; correct: number; total: number } | null;
  completion: LessonCompletion | null;
};

export type DailyGoal = { goal: number; done: number };

export type PracticeOverview = {
  courseId: string;
  /** Points, streak and daily goal apply. */
  gamification: boolean;
  streak: { days: number; best: number; todayDone: boolean };
  dailyGoal: DailyGoal;
  points: { today: number; week: number };
  reviewDue: number;
  mistakes: number;
  /** Days with practice, oldest first; the last one is today. */
  days: boolean[];
  lessons: LessonPractice[];
};
