// Addresses of the learn screens. Ids in them may come from a link or a push, so only well-formed ones are written.
import { isId } from '../api/ids';

type RouteParam = string | string[] | undefined;

/** An id as the router hands it over; null for anything that is none. */
export function routeId(param: RouteParam): string | null {
  const value = Array.isArray(param) ? param[0] : param;
  return isId(value) ? value : null;
}

export const learnLinkParams = ({ assignment, course }: { assignment?: RouteParam; course?: RouteParam }) => ({
  assignmentId: routeId(assignment),
  courseId: routeId(course),
});

const withIds = (path: string, ids: Record<string, string | null | undefined>) => {
  const parts = Object.entries(ids).flatMap(([name, id]) => (isId(id) ? [`${name}=${id}`] : []));
  return parts.length > 0 ? `${path}?${parts.join('&')}` : path;
};

type LearnLink = { assignmentId?: string | null; courseId?: string | null; report?: boolean };

export const learnHref = ({ assignmentId, courseId, report }: LearnLink = {}) =>
  withIds('/learn', { assignment: assignmentId, course: courseId, report: report ? '1' : null });

export const learnLessonHref = (lessonId: string, courseId?: string | null) =>
  withIds(`/learn/lesson/${encodeURIComponent(lessonId)}`, { course: courseId });
