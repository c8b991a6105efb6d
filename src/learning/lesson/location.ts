// Where a lesson sits in its course.
import { ApiError } from '../../api/problems';
import { orderedModules } from '../../courses/curriculum/rules';
import type { Curriculum, CurriculumLesson } from '../../courses/curriculum/types';
import type { PathNode } from '../path/types';

type LessonLocation = {
  lesson: CurriculumLesson;
  moduleTitle: string;
  moduleNo: number;
  /** 0 for a test: tests aren't counted. */
  lessonNo: number;
  lessonsInModule: number;
};

const isTest = ({ type }: Pick<CurriculumLesson, 'type'>) => type === 'TEST' || type === 'EXAM';

export function locateLesson(curriculum: Curriculum | null | undefined, lessonId: string): LessonLocation | null {
  const modules = orderedModules(curriculum?.modules);
  for (const [place, { title, lessons }] of modules.entries()) {
    const lesson = lessons.find(({ id }) => id === lessonId);
    const counted = lessons.filter((one) => !isTest(one));
    if (lesson)
      return {
        lesson,
        moduleTitle: title,
        moduleNo: place + 1,
        lessonNo: counted.indexOf(lesson) + 1,
        lessonsInModule: counted.length,
      };
  }
  return null;
}

export const lessonKicker = ({ moduleNo, moduleTitle, lessonNo, lessonsInModule }: LessonLocation) =>
  [`Moduł ${moduleNo}`, moduleTitle, lessonNo > 0 && `lekcja ${lessonNo} z ${lessonsInModule}`]
    .filter(Boolean)
    .join(' · ');

type PageFacts = { unlocked: boolean; interactive: boolean; title: string };

/** The button that starts a lesson's questions; null where there are none to start. */
export function lessonQuizAction(node: PathNode | null, { unlocked, interactive, title }: PageFacts) {
  if (!unlocked || interactive || !node || !['new', 'learning', 'mastered'].includes(node.state)) return null;
  const quiz = node.completion?.quiz;
  const isDue = quiz !== undefined && quiz.questionCount > 0 && !quiz.passed;
  const label = isDue || node.state !== 'mastered' ? 'Rozwiąż quiz' : 'Rozwiąż quiz jeszcze raz';
  return { label, a11y: `${label}: ${title}` };
}

const ACCESS_CODES = ['enrollment_unavailable', 'course_access_unavailable'];

/** `subject` is what could not be had, in the genitive. */
export function curriculumErrorText(failure: unknown, subject = 'lekcji'): string {
  const { status = 0, code = '' } = failure instanceof ApiError ? failure : {};
  if (status === 503 && ACCESS_CODES.includes(code))
    return 'Nie udało się sprawdzić Twojego zapisu na kurs. Spróbuj za chwilę.';
  if (status === 403) return 'Nie masz dostępu do tego kursu.';
  return status >= 500
    ? `Serwer nie odpowiada — nie udało się pobrać ${subject}. Spróbuj za chwilę.`
    : `Nie udało się pobrać ${subject}. Sprawdź internet i spróbuj ponownie.`;
}
