import type { ClassState } from '#/courses/coverage/types';
import type { LessonCompletion } from '../practice/types';

/** One lesson of the path, as the student stands with it. */
export type PathNode = {
  lessonId: string;
  title: string;
  /** "LESSON", "TEST" or "EXAM". */
  type: string;
  state: 'test' | 'locked' | 'empty' | 'mastered' | 'learning' | 'new';
  /** Percent. */
  mastery: number;
  /** Questions due for review. */
  due: number;
  questionCount: number;
  classState: ClassState;
  unlocked: boolean;
  /** How many materials it has. */
  materials: number;
  /** Known in self-paced courses. */
  completion: LessonCompletion | null;
};

export type PathModule = { id: string; title: string; nodes: PathNode[] };

/** A student's picture of one course: its lessons in order, and where the student is. */
export type LearningPath = {
  modules: PathModule[];
  /** The practice has loaded. Before that nobody knows what the student has mastered or completed. */
  isKnown: boolean;
  currentLessonId: string | null;
  /** The first lesson with questions still to learn. */
  practiceLessonId: string | null;
  /** The course runs in classes, and they say where the student is. */
  byClasses: boolean;
  /** The student completes one lesson after another. */
  selfPaced: boolean;
  /** The lessons are read as notes: practice doesn't count. */
  classic: boolean;
};

export type PathKind = Partial<Pick<LearningPath, 'selfPaced' | 'classic'>>;

/** What the current lesson of a self-paced course asks for next. */
export type LessonStep = 'note' | 'quiz' | 'assignments' | 'test' | 'finish';

/** The one next thing to do. */
export type MainAction =
  | { kind: 'CLASS'; lessonId: string; title: string; mode: 'before' | 'after' }
  | { kind: 'STEP'; lessonId: string; title: string; step: LessonStep }
  | PracticeAction;

export type PracticeAction =
  | { kind: 'REVIEW'; count: number }
  | { kind: 'LESSON'; lessonId: string; title: string }
  | { kind: 'MISTAKES'; count: number }
  | { kind: 'REVIEW_EXTRA' }
  | { kind: 'NONE' };
