// Asks the school for a plan. Android may do so without starting the app, so nothing here needs what a screen sets up.

import { call, callList, createAppClient } from '#/api/client';
import { API_PREFIX, type Query, type Reply } from '#/api/requests/http';
import { withTimeLimit } from '#/api/requests/time-limit';
import type { SentLesson } from '#/scheduling/lessons/types';
import { byStart } from '#/scheduling/terms/rules';
import { apiBaseUrlFor } from '#/session/env';
import type { Course } from '#/session/people/directory';
import { ADMIN_ROLES, STAFF_ROLES } from '#/session/roles';
import type { SelectedTenant } from '#/session/tenant';
import type { SessionUser } from '#/session/user';
import { DAY_MS, startOfDay } from '#/ui/dates';
import type { WidgetData, WidgetLesson } from './types';

const CALL_LIMIT_MS = 12_000;
const WINDOW_DAYS = 7;
const MAX_LESSONS = 500;
const MAX_COURSES = 100;
const MAX_NAMES = 20;

export type Source = { accessToken: string; school: SelectedTenant; signal: AbortSignal };

/** Gives the function that reads an address, or null for whatever goes wrong. */
function reader({ accessToken, school, signal }: Source) {
  const client = createAppClient({
    baseUrl: apiBaseUrlFor().replace(/\/$/, '') + API_PREFIX,
    clientId: 'mobile/widget',
    getToken: () => accessToken,
    getTenant: () => school.sub,
  });
  return <T>(take: (reply: Promise<Reply>) => Promise<T>, path: string, query: Query = {}): Promise<T | null> =>
    withTimeLimit(CALL_LIMIT_MS, (limit) => take(client.GET(path, { params: { query }, signal: limit })), signal).catch(
      () => null,
    );
}

const statusOf = ({ status }: SentLesson) => (status === 'COMPLETED' || status === 'NO_SHOW' ? status : 'PLANNED');

/** Null without a reply on the person or the lessons. A counter that can't be had keeps its `previous` value. */
export async function fetchWidgetData(source: Source, previous: WidgetData | null): Promise<WidgetData | null> {
  const read = reader(source);
  // Without roles a teacher's plan would be read as a student's.
  const me = (await read(call<{ user: Pick<SessionUser, 'userId' | 'roles'> }>, '/me'))?.user;
  if (!me) return null;
  const { userId, roles } = me;
  const staff = STAFF_ROLES.some((role) => roles.includes(role));
  const seesAll = !staff || ADMIN_ROLES.some((role) => roles.includes(role));

  const from = startOfDay(Date.now());
  const window = { from: from.toISOString(), to: new Date(from.getTime() + WINDOW_DAYS * DAY_MS).toISOString() };
  const [schedule, proposals, messages, courses] = await Promise.all([
    read(callList<SentLesson>, '/lessons', {
      ...window,
      limit: MAX_LESSONS,
      ...(!seesAll && { instructorId: userId }),
    }),
    read(callList<{ awaitingSide: string }>, '/term-proposals', { status: 'PENDING' }),
    read(call<{ count: number }>, '/conversations/unread-count'),
    read(callList<Course>, '/courses', { limit: MAX_COURSES }),
  ]);
  if (!schedule) return null;

  const lessons = schedule.filter(({ status }) => status !== 'CANCELLED' && status !== 'PROPOSED').sort(byStart);
  const counterpartOf = ({ studentId, instructorId }: SentLesson) => (staff ? studentId : instructorId);
  const ids = [...new Set(lessons.map(counterpartOf))].filter((id) => !!id).slice(0, MAX_NAMES);
  const people =
    ids.length > 0 && (await read(callList<{ id: string; displayName?: string }>, '/users/names', { ids }));

  const names = new Map(people ? people.map(({ id, displayName }) => [id, displayName]) : []);
  const titles = new Map(courses?.map(({ id, title }) => [id, title]));
  const stranger = ({ studentId }: SentLesson) => (!staff ? 'Nauczyciel' : studentId ? 'Kursant' : 'Grupa');
  const side = staff ? 'SCHOOL' : 'STUDENT';
  return {
    staff,
    lessons: lessons.map((lesson): WidgetLesson => ({
      id: lesson.id,
      startsAt: lesson.startsAt,
      endsAt: lesson.endsAt,
      who: names.get(counterpartOf(lesson) ?? '') || stranger(lesson),
      topic: lesson.topic?.trim() || titles.get(lesson.courseId ?? '') || null,
      status: statusOf(lesson),
      moved: lesson.moved,
      mine: lesson.instructorId === userId,
    })),
    pending: proposals?.filter(({ awaitingSide }) => awaitingSide === side).length ?? previous?.pending ?? null,
    unread: messages?.count ?? previous?.unread ?? null,
    fetchedAt: new Date().toISOString(),
    tenantTid: source.school.tid,
  };
}
