// The ways to the learn screens and the players. Ids in addresses may come from a link or a push, so only well-formed
// ones are written, and only those are read.

import type { Href, useRouter } from 'expo-router';
import { isId } from '#/api/ids';
import type { PracticeStart } from './sessions/types';

export type RouteParam = string | string[] | undefined;

export const firstParam = (param: RouteParam) => (Array.isArray(param) ? param[0] : param);

/** An id as the router hands it over; null for anything that is none. */
export function routeId(param: RouteParam): string | null {
  const value = firstParam(param);
  return isId(value) ? value : null;
}

export const learnLinkParams = ({ assignment, course }: { assignment?: RouteParam; course?: RouteParam }) => ({
  assignmentId: routeId(assignment),
  courseId: routeId(course),
});

/** An address for the router, which is also a text. */
type Address = string & Href;

const withIds = (path: string, ids: Record<string, string | null | undefined>) => {
  const parts = Object.entries(ids).flatMap(([name, id]) => (isId(id) ? [`${name}=${id}`] : []));
  return (parts.length > 0 ? `${path}?${parts.join('&')}` : path) as Address;
};

type LearnLink = { assignmentId?: string | null; courseId?: string | null; report?: boolean };

export const learnHref = ({ assignmentId, courseId, report }: LearnLink = {}) =>
  withIds('/learn', { assignment: assignmentId, course: courseId, report: report ? '1' : null });

type OptionalId = string | null | undefined;

export const learnLessonHref = (lessonId: string, courseId?: OptionalId) =>
  withIds(`/learn/lesson/${encodeURIComponent(lessonId)}`, { course: courseId });

/** All parts of an interactive lesson as one note. */
export const learnWholeNoteHref = (lessonId: string, courseId?: OptionalId) =>
  withIds(`/learn/whole-note/${encodeURIComponent(lessonId)}`, { course: courseId });

export const learnNoteHref = (materialId: string, lessonId?: OptionalId, courseId?: OptionalId) =>
  withIds(`/learn/note/${encodeURIComponent(materialId)}`, { lesson: lessonId, course: courseId });

type Way = Pick<ReturnType<typeof useRouter>, 'navigate'>;

export const openLesson = (router: Way, lessonId: string, courseId?: OptionalId) =>
  router.navigate(learnLessonHref(lessonId, courseId));

export const startRouteParams = ({ courseId, kind, lessonId, testId, assignmentId }: PracticeStart) => ({
  id: 'new',
  course: courseId,
  kind,
  ...(lessonId && { lesson: lessonId }),
  ...(testId && { test: testId }),
  ...(assignmentId && { assignment: assignmentId }),
});

let chosenTest: string | null = null;

/**
 * Whether a person has just chosen to begin this test, which may be their only try; once asked, no longer. A link from
 * outside the app can name a test, but not begin it.
 */
export function takeChosenTest(testId: string | undefined): boolean {
  const isChosen = chosenTest !== null && chosenTest === testId;
  chosenTest = null;
  return isChosen;
}

export function openPractice(router: Way, start: PracticeStart): void {
  chosenTest = start.kind === 'TEST' ? (start.testId ?? null) : null;
  router.navigate({ pathname: '/practice/[id]', params: startRouteParams(start) });
}

export const resumePractice = (router: Way, sessionId: string) =>
  router.navigate({ pathname: '/practice/[id]', params: { id: sessionId } });

export const openInteractiveLesson = (router: Way, { courseId, lessonId }: { courseId: string; lessonId: string }) =>
  router.navigate({ pathname: '/interactive/[lessonId]', params: { lessonId, course: courseId } });

let webUrl: string | null = null;

/** Staff have no learn screens: they are offered the page on the web that their link came from. */
export function rememberLearnWebUrl(href: string, url: string): void {
  if (/^\/learn(?:$|[?/])/.test(href)) webUrl = url.trim();
}
export const getLearnWebUrl = () => webUrl;
export const forgetLearnWebUrl = () => {
  webUrl = null;
};
