import type { ClassStates } from '#/courses/coverage/types';
import { orderedModules } from '#/courses/curriculum/rules';
import type { Curriculum, CurriculumLesson } from '#/courses/curriculum/types';
import type { LessonPractice, PracticeOverview } from '../practice/types';
import type { LearningPath, PathNode } from './types';

/** Percent. */
export const MASTERED_AT = 80;
export const TEST_TYPES: readonly string[] = ['TEST', 'EXAM'];

export const isTest = (node: Pick<PathNode, 'state'>) => node.state === 'test';
export const isToLearn = (node: Pick<PathNode, 'state'>) => node.state === 'new' || node.state === 'learning';
/** It has questions that are open to the student. */
export const canPracticeLesson = (node: Pick<PathNode, 'state'>) => isToLearn(node) || node.state === 'mastered';
export const nodesOf = (path: Pick<LearningPath, 'modules'>) => path.modules.flatMap((module) => module.nodes);

function stateOf({ type, unlocked }: CurriculumLesson, questionCount: number, mastery: number): PathNode['state'] {
  if (TEST_TYPES.includes(type)) return 'test';
  if (unlocked === false) return 'locked';
  if (questionCount === 0) return 'empty';
  if (mastery >= MASTERED_AT) return 'mastered';
  return mastery > 0 ? 'learning' : 'new';
}

/** Where lessons are read as notes, questions and tests neither count nor hold anyone up. */
const withoutPractice = (lesson: LessonPractice): LessonPractice => ({
  ...lesson,
  questionCount: 0,
  mastery: 0,
  due: 0,
  completion: lesson.completion && {
    ...lesson.completion,
    quiz: { ...lesson.completion.quiz, questionCount: 0 },
    test: null,
  },
});

/** The lesson that a class has begun, else the one after the last that classes have covered. */
function classLessonId(nodes: readonly PathNode[]): string | null {
  const lessons = nodes.filter((node) => !isTest(node));
  const begun = lessons.find((node) => node.classState === 'current');
  const next = lessons[lessons.findLastIndex((node) => node.classState === 'done') + 1];
  return (begun ?? next)?.lessonId ?? null;
}

export function buildPath(
  curriculum: Curriculum | null | undefined,
  overview: PracticeOverview | null | undefined,
  classes: ClassStates | null | undefined,
  selfPaced = false,
  classic = false,
): LearningPath {
  const isKnown = Boolean(overview);
  const byClasses = !selfPaced && Boolean(classes?.size);
  const practised = classic ? overview?.lessons.map(withoutPractice) : overview?.lessons;
  const practiceOf = new Map(practised?.map((lesson) => [lesson.lessonId, lesson]));

  const toNode = (lesson: CurriculumLesson): PathNode => {
    const practice = practiceOf.get(lesson.id);
    const { questionCount = 0, mastery = 0, due = 0 } = practice ?? {};
    const completion = (selfPaced && practice?.completion) || null;
    const inClass = classes?.get(lesson.id) ?? 'upcoming';
    return {
      lessonId: lesson.id,
      title: lesson.title,
      type: lesson.type,
      state: stateOf(lesson, questionCount, mastery),
      mastery,
      due,
      questionCount,
      classState: !selfPaced ? inClass : completion?.completed || inClass === 'done' ? 'done' : 'upcoming',
      unlocked: lesson.unlocked !== false,
      materials: lesson.materials?.length ?? 0,
      completion,
    };
  };

  const modules = orderedModules(curriculum?.modules)
    .map(({ id, title, lessons }) => ({ id, title, nodes: lessons.map(toNode) }))
    .filter((module) => module.nodes.length > 0);
  const nodes = nodesOf({ modules });
  const practiceLessonId = nodes.find(isToLearn)?.lessonId ?? null;

  const currentLessonId = () => {
    if (selfPaced) return nodes.find((node) => node.unlocked && node.classState !== 'done')?.lessonId ?? null;
    if (byClasses) return classLessonId(nodes);
    if (classic) return nodes.find((node) => node.unlocked && !isTest(node))?.lessonId ?? null;
    return practiceLessonId;
  };

  return { modules, isKnown, currentLessonId: currentLessonId(), practiceLessonId, byClasses, selfPaced, classic };
}
