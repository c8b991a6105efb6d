import { useQuery } from '@tanstack/react-query';
import { appClient, call, idem } from '#/api/client';
import { ROOT } from '#/api/keys';
import { withDefaults } from '#/api/requests/http';
import { findLessonAt, isSameWish } from '../lessons/find';
import { termAt } from '../terms/rules';
import { useScheduleMutation } from '../writing/write';
import { describeRrule } from './rules';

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
export type CreatedSeries = { series: LessonSeries; warnings?: unknown[] };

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

/** The series that a press before this one has ordered. Which of its lessons clash is not told again. */
async function findCreated(
  before: NewSeriesFields,
  now: NewSeriesFields,
  known: readonly string[],
): Promise<CreatedSeries | null> {
  const { dtStart, durationMinutes, rrule } = before;
  if (!isSameWish(before, now)) return null;
  const lesson = await findLessonAt(termAt(new Date(dtStart), durationMinutes), before, known);
  const series = lesson?.seriesId && (await getLessonSeries(lesson.seriesId));
  // The service may write the same rule in its own way.
  return series && describeRrule(series.rrule, dtStart) === describeRrule(rrule, dtStart) ? { series } : null;
}

type Stop = { id: string; from: string };

/** `known` are the lessons that were there before a new series is planned, by their ids. */
export const useLessonSeriesActions = (known: readonly string[] = []) => ({
  create: useScheduleMutation(createLessonSeries, undefined, {
    find: (before, now) => findCreated(before, now, known),
  }),
  stop: useScheduleMutation(({ id, from }: Stop, key) => stopLessonSeries(id, from, key)),
});
