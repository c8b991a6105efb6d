// Where a lesson sits in its course.

import { orderedModules } from '#/courses/curriculum/rules';
import type { Curriculum, CurriculumLesson } from '#/courses/curriculum/types';
import { dotted } from '#/ui/text/dotted';
import { canPracticeLesson, TEST_TYPES } from '../path/build';
import type { PathNode } from '../path/types';

type LessonLocation = {
  lesson: CurriculumLesson;
  moduleTitle: string;
  moduleNo: number;
  /** 0 for a test: tests aren't counted. */
  lessonNo: number;
  lessonsInModule: number;
};

const isTest = ({ type }: Pick<CurriculumLesson, 'type'>) => TEST_TYPES.includes(type);

export function locateLesson(curriculum: Curriculum | null | undefined, lessonId: string): LessonLocation | null {
  const modules = orderedModules(curriculum?.modules);
  for (const [index, { title, lessons }] of modules.entries()) {
    const lesson = lessons.find(({ id }) => id === lessonId);
    const counted = lessons.filter((one) => !isTest(one));
    if (lesson)
      return {
        lesson,
        moduleTitle: title,
        moduleNo: index + 1,
        lessonNo: counted.indexOf(lesson) + 1,
        lessonsInModule: counted.length,
      };
  }
  return null;
}

export const lessonKicker = ({ moduleNo, moduleTitle, lessonNo, lessonsInModule }: LessonLocation) =>
  dotted(`Moduł ${moduleNo}`, moduleTitle, lessonNo > 0 && `lekcja ${lessonNo} z ${lessonsInModule}`);

type PageFacts = { unlocked: boolean; interactive: boolean; title: string };

/** The button that starts a lesson's questions; null where there are none to start. No page shows it yet. */
export function lessonQuizAction(node: PathNode | null, { unlocked, interactive, title }: PageFacts) {
  if (!unlocked || interactive || !node || !canPracticeLesson(node)) return null;
  const quiz = node.completion?.quiz;
  const isDue = quiz !== undefined && quiz.questionCount > 0 && !quiz.passed;
  const label = isDue || node.state !== 'mastered' ? 'Rozwiąż quiz' : 'Rozwiąż quiz jeszcze raz';
  return { label, a11y: `${label}: ${title}` };
}
