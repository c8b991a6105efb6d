// Which of a student's courses count, which one the learn screens show, and what to say where there is none.

import type { FragmentBody } from '#/content/screens/types';
import { hasLesson } from '#/courses/curriculum/rules';
import type { Curriculum, CurriculumLesson } from '#/courses/curriculum/types';
import type { Enrollment } from '#/courses/enrollments';
import type { Course } from '#/session/people/directory';
import { fmtDateYear, plural, type Instant } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';
import type { InteractiveContent } from '../sessions/types';

export const NO_COURSE_TEXT = 'Nie masz przypisanego kursu. Poproś szkołę o zapisanie.';
export const NO_LIVE_COURSE_TEXT = 'Twoje kursy nie mają lekcji na żywo — nie ma o co prosić.';
/** On the learn screens. */
export const NO_COURSE = {
  title: 'Nie masz jeszcze żadnego kursu.',
  text: 'Poproś szkołę o zapisanie — nauka, zadania i sprawdziany pojawią się tutaj.',
};
/** For a lesson that the course doesn't have. */
export const NO_LESSON = {
  title: 'Nie ma takiej lekcji.',
  text: 'Ta lekcja nie należy do Twojego kursu albo nauczyciel usunął ją z programu.',
};
export const CHOOSE_COURSE_TEXT = 'Wybierz kurs.';
export const ENDED_COURSE_TITLE = 'Kurs zakończony — nadal masz dostęp';
export const ENDED_COURSE_TEXT = 'Program, notatki, quizy i zadania zostają. Nowych zajęć w tym kursie już nie będzie.';

const ACCESS_ENDS_SOON_MS = 604_800_000;

type CourseKind = Pick<Course, 'status' | 'deliveryMode'>;

export const isSelfPaced = (course: CourseKind | null | undefined) => course?.deliveryMode === 'SELF_PACED';
export const isEnded = (course: CourseKind | null | undefined) => course?.status === 'ARCHIVED';

/** What tells the courses apart. */
export function courseMeta(course: CourseKind, openTasks = 0): string | undefined {
  const kind = isEnded(course) ? 'zakończony' : isSelfPaced(course) && 'samodzielny';
  const tasks = openTasks > 0 && plural(openTasks, 'zadanie czeka', 'zadania czekają', 'zadań czeka');
  return dotted(kind, tasks) || undefined;
}

/** Only a running course taught in live classes has any to ask for. */
export const canRequestLesson = (course: CourseKind) => !isEnded(course) && !isSelfPaced(course);

/** The courses of the active enrollments, each once, by title. */
export function activeStudentCourses(enrollments: readonly Enrollment[], courses: readonly Course[]): Course[] {
  const active = new Set(enrollments.filter(({ status }) => status === 'ACTIVE').map(({ courseId }) => courseId));
  return courses.filter(({ id }) => active.has(id)).sort((a, b) => a.title.localeCompare(b.title, 'pl'));
}

export function defaultCourseId(courses: readonly Course[]): string | null {
  const course =
    courses.find(canRequestLesson) ??
    courses.find((one) => !isEnded(one)) ??
    courses.find((one) => !isSelfPaced(one)) ??
    courses[0];
  return course?.id ?? null;
}

export function effectiveCourseId(courses: readonly Course[], chosenId: string | null | undefined): string | null {
  if (courses.some(({ id }) => id === chosenId)) return chosenId ?? null;
  return (courses.length === 1 && courses[0]?.id) || null;
}

/** What stops a request for a class: `courses` are those it could be for, `all` everything the student takes. */
export function courseProblem(
  courses: readonly Course[],
  chosenId: string | null | undefined,
  all: readonly Course[] = courses,
): string | null {
  if (courses.length === 0) return all.length > 0 ? NO_LIVE_COURSE_TEXT : NO_COURSE_TEXT;
  return effectiveCourseId(courses, chosenId) ? null : CHOOSE_COURSE_TEXT;
}

export function noRequestReason(courses: readonly Course[]): { title: string; text: string } | null {
  if (courses.length === 0 || courses.some(canRequestLesson)) return null;
  if (!courses.every(isEnded))
    return { title: 'Kurs samodzielny', text: 'Uczysz się we własnym tempie — wszystko znajdziesz w Nauce.' };
  return { title: ENDED_COURSE_TITLE, text: 'Nowych zajęć już nie będzie. Program i quizy znajdziesz w Nauce.' };
}

export function accessNotice(
  accessUntil: string | null | undefined,
  now: Instant = new Date(),
): { soon: boolean; text: string } | null {
  const end = new Date(accessUntil ?? '');
  if (Number.isNaN(end.getTime())) return null;
  const soon = end.getTime() - new Date(now).getTime() <= ACCESS_ENDS_SOON_MS;
  return { soon, text: `${soon ? 'Dostęp kończy się' : 'Dostęp do'} ${fmtDateYear(end)}` };
}

/**
 * The course that a lesson page belongs to, where the link to it may name none. Undefined while a curriculum that
 * decides it is on its way; one that failed to load is null in the map.
 */
export function lessonCourse(
  lessonId: string,
  requestedId: string | null | undefined,
  currentId: string | null | undefined,
  courseIds: readonly string[],
  curricula: ReadonlyMap<string, Curriculum | null>,
): string | null | undefined {
  if (requestedId && courseIds.includes(requestedId)) return requestedId;
  if (!currentId) return null;
  if (courseIds.length <= 1) return currentId;
  for (const courseId of new Set([currentId, ...courseIds])) {
    const curriculum = curricula.get(courseId);
    if (curriculum === undefined) return undefined;
    if (hasLesson(curriculum, lessonId)) return courseId;
  }
  return currentId;
}

type CourseFormat = Pick<Course, 'format'> | null | undefined;

/** In an interactive course lessons are played, part by part; in every other one they are read. */
export const isInteractiveCourse = (course: CourseFormat) => course?.format === 'INTERACTIVE';

/** What one does with a lesson of the course. No page asks yet. */
export const lessonEntry = (course: CourseFormat) => (isInteractiveCourse(course) ? 'GO_THROUGH' : 'READ');

type LessonState = Pick<CurriculumLesson, 'interactivePassed' | 'unlocked' | 'recommended'>;

/** How a lesson of an interactive course stands, for the learning path. */
export function interactiveNodeMeta(
  { interactivePassed, unlocked, recommended }: LessonState,
  unlockEnforcement: Course['unlockEnforcement'],
): string {
  if (interactivePassed) return 'Zaliczona';
  if (unlocked === false) return 'Zablokowana';
  return recommended && unlockEnforcement === 'RECOMMENDED' ? 'Do przejścia · zalecana kolejność' : 'Do przejścia';
}

export const bodyOf = (content: InteractiveContent | undefined, fragmentId: string): FragmentBody | undefined =>
  content?.fragments.find(({ id }) => id === fragmentId)?.body;
