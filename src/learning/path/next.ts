// Where a student goes from here.

import type { LessonCompletion, PracticeOverview } from '../practice/types';
import { isTest, nodesOf } from './build';
import type { LearningPath, LessonStep, MainAction, PathNode, PracticeAction } from './types';

export const findNode = (path: LearningPath, lessonId: string | null | undefined): PathNode | null =>
  (lessonId && nodesOf(path).find((node) => node.lessonId === lessonId)) || null;

export const isQuizOpen = ({ quiz }: LessonCompletion) => quiz.questionCount > 0 && !quiz.passed;
export const openAssignments = ({ assignments }: LessonCompletion) => Math.max(0, assignments.total - assignments.done);
export const isTestOpen = ({ test }: LessonCompletion) => test !== null && !test.passed;

export function lessonStep(completion: LessonCompletion | null): LessonStep {
  if (!completion) return 'note';
  if (isTestOpen(completion)) return 'test';
  const begun = completion.quiz.attempts > 0 || completion.assignments.done > 0;
  const quizOpen = isQuizOpen(completion);
  const tasksOpen = openAssignments(completion) > 0;
  if ((quizOpen || tasksOpen) && !begun) return 'note';
  if (quizOpen) return 'quiz';
  return tasksOpen ? 'assignments' : 'finish';
}

export function practiceAction(overview: PracticeOverview | null | undefined, path: LearningPath): PracticeAction {
  if (!overview || path.classic) return { kind: 'NONE' };
  if (overview.reviewDue > 0) return { kind: 'REVIEW', count: overview.reviewDue };
  const lesson = findNode(path, path.practiceLessonId);
  if (lesson) return { kind: 'LESSON', lessonId: lesson.lessonId, title: lesson.title };
  if (overview.mistakes > 0) return { kind: 'MISTAKES', count: overview.mistakes };
  return { kind: overview.lessons.some(({ mastery }) => mastery > 0) ? 'REVIEW_EXTRA' : 'NONE' };
}

export function mainAction(overview: PracticeOverview | null | undefined, path: LearningPath): MainAction {
  const current = findNode(path, path.currentLessonId);
  if (!current) return practiceAction(overview, path);
  const { lessonId, title, classState } = current;
  if (path.selfPaced) return { kind: 'STEP', lessonId, title, step: lessonStep(current.completion) };
  if ((path.byClasses || path.classic) && current.unlocked && !isTest(current) && classState !== 'done')
    return { kind: 'CLASS', lessonId, title, mode: classState === 'current' ? 'after' : 'before' };
  return practiceAction(overview, path);
}

/** The lesson that classes take up once the current one is done. */
export function nextLessonId(path: LearningPath): string | null {
  if (!path.byClasses) return null;
  const nodes = nodesOf(path);
  const current = nodes.findIndex((node) => node.lessonId === path.currentLessonId);
  return nodes.find((node, index) => current >= 0 && index > current && !isTest(node))?.lessonId ?? null;
}

/** The lessons from the current one to a later one, both included: what stands before a lesson that is still closed. */
export function roadTo(path: LearningPath, lessonId: string): PathNode[] {
  if (!path.byClasses && !path.selfPaced) return [];
  const nodes = nodesOf(path).filter((node) => path.selfPaced || !isTest(node));
  const from = nodes.findIndex((node) => node.lessonId === path.currentLessonId);
  const to = nodes.findIndex((node) => node.lessonId === lessonId);
  return from >= 0 && to > from ? nodes.slice(from, to + 1) : [];
}

/** The test that closes the module right after the lesson. */
export function moduleTestAfter(path: LearningPath, lessonId: string): PathNode | null {
  const node = findNode(path, lessonId);
  if (!node || node.state === 'test') return null;
  const nodes = path.modules.find((module) => module.nodes.includes(node))?.nodes ?? [];
  const after = nodes.slice(nodes.indexOf(node) + 1);
  return (after.every(({ state }) => state === 'test') && after[0]) || null;
}
