/*
 * Wraps the lesson endpoints in typed functions and turns each lesson the service sends into the
 * shape the app uses. The service knows one status per lesson; `toLesson` keeps it as `lifecycle`
 * and derives a coarser `status` from it, in which scheduled, started and proposed lessons are all
 * planned. Reads build their time range and status filter here, and writes pass an optional key on
 * to `idem` for the request header. Functions that return lessons pass them through `toLesson`, so
 * callers need not handle the sent form.
 */
import { appClient, call, callList, callPage, idem } from '#/api/client';
import { type Reply, withDefaults } from '#/api/requests/http';
import { allPages } from '#/api/requests/pages';
import { DAY_MS } from '#/ui/dates';
import type { Term } from '../terms/types';
import type {
  LessonHistoryEvent,
  LessonLifecycle,
  LessonQuery,
  LessonStatus,
  ScheduledLesson,
  SentLesson,
} from './types';

const PAGE_SIZE = 500;
/**
 * Ten pages of 500 come to 5000 lessons for one list.
 */
const MAX_PAGES = 10;
const NEXT_LESSON_DAYS = 60;
const PERSON_DAYS = 365;

/** What staff screens ask for unless cancelled lessons are to be shown. */
export const SHOWN_STATUSES: LessonStatus[] = ['PLANNED', 'COMPLETED', 'NO_SHOW'];

/**
 * The lifecycles that a filter for `PLANNED` stands for. Keep it in step with `statusOf`, or lists
 * would ask for other lessons than they keep.
 */
const PLANNED: LessonLifecycle[] = ['SCHEDULED', 'STARTED', 'PROPOSED'];

const statusOf = (lifecycle: LessonLifecycle): LessonStatus =>
  lifecycle === 'SCHEDULED' || lifecycle === 'STARTED' || lifecycle === 'PROPOSED' ? 'PLANNED' : lifecycle;

/**
 * The spread comes first so that the derived `status` replaces the sent one. A sent `PROPOSED`
 * becomes status `PLANNED`, lifecycle `PROPOSED` and `awaiting: true`; for other lessons this adds
 * no `awaiting` key.
 */
export const toLesson = (sent: SentLesson): ScheduledLesson => ({
  ...sent,
  status: statusOf(sent.status),
  lifecycle: sent.status,
  ...(sent.status === 'PROPOSED' && { awaiting: true }),
  ...(sent.heldTopics && { heldTopics: sent.heldTopics.map((topic) => withDefaults(topic, { title: '' })) }),
});

const lessonOf = async (pending: Promise<Reply>) => toLesson(await call<SentLesson>(pending));

/**
 * Adds days as spans of `DAY_MS`, not as calendar days. An invalid date makes `toISOString` throw.
 */
const shift = (at: Date, days: number) => new Date(at.getTime() + days * DAY_MS).toISOString();

/**
 * Lists lessons page by page, translating the app's statuses for the request and back again for
 * the result. For example, `['PLANNED', 'NO_SHOW']` is sent as `SCHEDULED`, `STARTED`, `PROPOSED`
 * and `NO_SHOW`.
 */
export async function listLessons({ status, ...filter }: LessonQuery): Promise<ScheduledLesson[]> {
  const statuses = status?.flatMap((one) => (one === 'PLANNED' ? PLANNED : one));
  const sent = await allPages(
    (cursor) =>
      callPage<SentLesson>(
        appClient().GET('/lessons', { params: { query: { ...filter, statuses, cursor, limit: PAGE_SIZE } } }),
      ),
    MAX_PAGES,
  );
  const lessons = sent.map(toLesson);
  // Filters by the derived status, so the result matches the caller's filter whatever was sent. An
  // empty `status` array therefore gives no lessons, while an undefined one gives them all.
  return status ? lessons.filter((lesson) => status.includes(lesson.status)) : lessons;
}

export type NextLessonQuery = { from: string; instructorId?: string };

/**
 * Asks for a single lesson within 60 days of `from` and gives null if there is none. `PROPOSED` is
 * left out of the statuses, because a request is not yet a lesson. Nothing is sorted here: which
 * lesson comes back is up to the service.
 */
export async function getNextLesson({ from, instructorId }: NextLessonQuery): Promise<ScheduledLesson | null> {
  const query = {
    from,
    to: shift(new Date(from), NEXT_LESSON_DAYS),
    instructorId,
    statuses: ['SCHEDULED', 'STARTED'],
    limit: 1,
  };
  const [next] = await callList<SentLesson>(appClient().GET('/lessons', { params: { query } }));
  return next ? toLesson(next) : null;
}

type PersonLessonsQuery = {
  personId: string;
  as: 'student' | 'instructor';
  when: 'next' | 'past';
  limit?: number;
};

/**
 * Looks up to 365 days ahead or back from the device's clock. The order flips with the direction
 * so that the limit keeps the nearest lessons: ascending for `next`, descending for `past`.
 * Cancelled lessons are in neither.
 */
export async function personLessons({ personId, as, when, limit = 5 }: PersonLessonsQuery): Promise<ScheduledLesson[]> {
  const now = new Date();
  const range =
    when === 'next'
      ? { from: now.toISOString(), to: shift(now, PERSON_DAYS), statuses: ['SCHEDULED', 'STARTED'], order: 'ASC' }
      : { from: shift(now, -PERSON_DAYS), to: now.toISOString(), statuses: ['COMPLETED', 'NO_SHOW'], order: 'DESC' };
  // The person's id goes under one key only, `studentId` or `instructorId`, depending on `as`.
  const query = { ...range, [as === 'student' ? 'studentId' : 'instructorId']: personId, limit };
  return (await callList<SentLesson>(appClient().GET('/lessons', { params: { query } }))).map(toLesson);
}

export const getLesson = (lessonId: string) =>
  lessonOf(appClient().GET('/lessons/{lessonId}', { params: { path: { lessonId } } }));

export const getLessonHistory = (lessonId: string) =>
  callList<LessonHistoryEvent>(appClient().GET('/lessons/{lessonId}/history', { params: { path: { lessonId } } }));

export type NewLessonFields = Term & {
  courseId: string;
  instructorId?: string;
  studentId?: string;
  groupId?: string;
  markCompleted?: boolean;
  /** Book over the lessons that a first refusal named. */
  force?: boolean;
};

export async function createLesson(fields: NewLessonFields, key?: string): Promise<ScheduledLesson> {
  // The defaults stand before the spread so that the caller's values win.
  const body = { markCompleted: false, force: false, ...fields };
  const reply = await call<{ lesson: SentLesson }>(
    appClient().POST('/lessons', { params: { header: idem(key) }, body }),
  );
  return toLesson(reply.lesson);
}

/**
 * Path and header that the writes to an existing lesson share.
 */
const write = (lessonId: string, key?: string) => ({ path: { lessonId }, header: idem(key) });

/** The note that tells the other side why. */
export const CANCEL_NOTE_MAX = 500;

type CancelledLesson = ScheduledLesson & { billable?: boolean };

export async function cancelLesson(lessonId: string, note?: string, key?: string): Promise<CancelledLesson> {
  // An empty note is left out of the body, just like a missing one.
  const { lesson, billable } = await call<{ lesson: SentLesson; billable?: boolean }>(
    appClient().POST('/lessons/{lessonId}/cancel', { params: write(lessonId, key), body: note ? { note } : {} }),
  );
  return { ...toLesson(lesson), billable };
}

/** FOLLOWING also moves the later lessons of the series. */
export type MoveScope = 'OCCURRENCE' | 'FOLLOWING';

/**
 * Takes only the two times out of the term, so other fields of a wider object passed as `Term` are
 * not sent. Unless told otherwise, it moves this one lesson and does not force.
 */
export const moveLesson = (
  lessonId: string,
  { startsAt, endsAt }: Term,
  force = false,
  scope: MoveScope = 'OCCURRENCE',
  key?: string,
) =>
  lessonOf(
    appClient().POST('/lessons/{lessonId}/move', {
      params: write(lessonId, key),
      body: { startsAt, endsAt, force, scope },
    }),
  );

/**
 * Gives back both lessons, the one replaced and the one made in its place, so that a caller can
 * update both.
 */
export async function replaceLesson(lessonId: string, term: Term, key?: string) {
  const reply = await call<{ replaced: SentLesson; lesson: SentLesson }>(
    appClient().POST('/lessons/{lessonId}/replace', { params: write(lessonId, key), body: term }),
  );
  return { cancelled: toLesson(reply.replaced), created: toLesson(reply.lesson) };
}

export const completeLesson = (lessonId: string, key?: string) =>
  lessonOf(appClient().POST('/lessons/{lessonId}/complete', { params: write(lessonId, key) }));

export const noShowLesson = (lessonId: string, key?: string) =>
  lessonOf(appClient().POST('/lessons/{lessonId}/no-show', { params: write(lessonId, key) }));

export const revertLesson = (lessonId: string, force = false, key?: string) =>
  lessonOf(appClient().POST('/lessons/{lessonId}/revert', { params: write(lessonId, key), body: { force } }));

/** An emptied topic is null. */
export type TopicChanges = { topic?: string | null };

export const updateLessonTopic = (lessonId: string, changes: TopicChanges, key?: string) =>
  lessonOf(appClient().PATCH('/lessons/{lessonId}/topic', { params: write(lessonId, key), body: changes }));

/**
 * No lesson comes back from a delete, so this skips `lessonOf`.
 */
export const deleteLesson = (lessonId: string, key?: string) =>
  call<void>(appClient().DELETE('/lessons/{lessonId}', { params: write(lessonId, key) }));
