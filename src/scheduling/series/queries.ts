import { useQuery } from '@tanstack/react-query';
import { appClient, call, idem } from '#/api/client';
import { ROOT } from '#/api/keys';
import { withDefaults } from '#/api/requests/http';
import { addDays } from '#/ui/dates';
import { listLessons } from '../lessons/api';
import { findLessonAt } from '../lessons/find';
import type { LessonQuery } from '../lessons/types';
import { termAt } from '../terms/rules';
import { useScheduleMutation } from '../writing/write';

/** A weekly rule that makes many lessons. */
export type LessonSeries = { id: string; rrule: string; dtStart: string };

export type NewSeriesFields = {
  instructorId?: string;
  studentId?: string;
  groupId?: string;
  courseId: string;
  rrule: string;
  dtStart: string;
  durationMinutes: number;
  timezone: string;
};

/** Each warning stands for one lesson that clashes with another. */
type CreatedSeries = { series: LessonSeries; warnings?: unknown[] };

export async function createLessonSeries(fields: NewSeriesFields, key?: string): Promise<CreatedSeries> {
  const body = { ...fields, kind: fields.groupId ? 'GROUP' : 'ONE_ON_ONE' };
  const { series, warnings } = await call<CreatedSeries>(
    appClient().POST('/lesson-series', { params: { header: idem(key) }, body }),
  );
  return { series, warnings };
}

const getLessonSeries = async (seriesId: string) =>
  withDefaults(
    await call<LessonSeries>(appClient().GET('/lesson-series/{seriesId}', { params: { path: { seriesId } } })),
    { rrule: '' },
  );

/** Cancels the lessons of the series from that instant on. */
export const stopLessonSeries = (seriesId: string, from: string, key?: string) =>
  call<{ cancelledCount: number }>(
    appClient().POST('/lesson-series/{seriesId}/stop', {
      params: { path: { seriesId }, header: idem(key) },
      body: { from },
    }),
  );

export const useLessonSeries = (seriesId: string | null | undefined) =>
  useQuery({
    queryKey: [ROOT.lessonSeries, 'detail', seriesId],
    queryFn: () => getLessonSeries(seriesId ?? ''),
    enabled: Boolean(seriesId),
    staleTime: 60_000,
  });

/** The series that begins with the first lesson of the rule. Which of its lessons clash is not told again. */
async function findCreated(fields: NewSeriesFields): Promise<CreatedSeries | null> {
  const lesson = await findLessonAt(termAt(new Date(fields.dtStart), fields.durationMinutes), fields);
  return lesson?.seriesId ? { series: await getLessonSeries(lesson.seriesId) } : null;
}

/** As far as the lessons of a series are looked for. */
const DAYS_AHEAD = 365;

type Stop = Pick<LessonQuery, 'studentId' | 'groupId'> & { id: string; from: string };

async function findStopped({ id, from, ...whose }: Stop) {
  const ahead = (await listLessons({ ...whose, from, to: addDays(from, DAYS_AHEAD).toISOString() })).filter(
    ({ seriesId, startsAt }) => seriesId === id && Date.parse(startsAt) >= Date.parse(from),
  );
  return ahead.some(({ status }) => status === 'PLANNED') ? null : { cancelledCount: ahead.length };
}

export const useLessonSeriesActions = () => ({
  create: useScheduleMutation(createLessonSeries, undefined, { find: (_, fields) => findCreated(fields) }),
  stop: useScheduleMutation(({ id, from }: Stop, key) => stopLessonSeries(id, from, key), undefined, {
    find: (_, stop) => findStopped(stop),
  }),
});
