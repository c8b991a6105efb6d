// The web app's addresses, and the screen of this app that shows the same.

import { isId } from '#/api/ids';
import { learnHref, learnLessonHref } from '#/learning/links';

const HOME = '/';

function segmentsOf(path: string): string[] | null {
  try {
    return path.split('/').filter(Boolean).map(decodeURIComponent);
  } catch {
    return null;
  }
}

/** The list of a tab, or one entry of it. */
function listRoute(list: string, [id, ...rest]: string[]) {
  if (id === undefined) return list;
  return isId(id) && rest.length === 0 ? `${list}/${id}` : HOME;
}

function liveSessionRoute([id, room, ...rest]: string[]) {
  const isRoom = room === undefined || room === 'room';
  return isId(id) && isRoom && rest.length === 0 ? `/live-sessions/${id}` : HOME;
}

function learnRoute([list, lessonId, ...rest]: string[], query: string) {
  const params = new URLSearchParams(query);
  const courseId = params.get('kurs');
  const assignmentId = params.get('zadanie');
  if (list === undefined) return learnHref({ assignmentId, courseId });
  if (list !== 'lekcje' || rest.length > 0 || !isId(lessonId)) return learnHref();
  return isId(assignmentId) ? learnHref({ assignmentId, courseId }) : learnLessonHref(lessonId, courseId);
}

/** What the app does not know, and any id that is none, ends at the nearest list or at home. */
export function appRouteForWebPath(path: string, query = ''): string {
  const [root, area, ...rest] = segmentsOf(path) ?? [];
  if (root !== 'app') return HOME;
  switch (area) {
    case 'lekcje':
      return listRoute('/lessons', rest);
    case 'wiadomosci':
      return listRoute('/messages', rest);
    case 'powiadomienia':
      return rest.length === 0 ? '/notifications' : HOME;
    case 'live-sessions':
      return liveSessionRoute(rest);
    case 'nauka':
      return learnRoute(rest, query);
    case undefined:
    default:
      return HOME;
  }
}
