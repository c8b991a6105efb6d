import { useQuery } from '@tanstack/react-query';
import { appClient, call, idem } from '#/api/client';
import { ROOT } from '#/api/keys';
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

export const getLessonSeries = (seriesId: string) =>
  call<LessonSeries>(appClient().GET('/lesson-series/{seriesId}', { params: { path: { seriesId } } }));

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

export const useLessonSeriesActions = () => ({
  create: useScheduleMutation(createLessonSeries),
  stop: useScheduleMutation(({ id, from }: { id: string; from: string }, key) => stopLessonSeries(id, from, key)),
});
