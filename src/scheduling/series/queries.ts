import { useQuery } from '@tanstack/react-query';
import { appClient, call, idem } from '#/api/client';
import { ROOT } from '#/api/keys';
import { withDefaults } from '#/api/requests/http';
import type { Planned, PlanSender } from '../lessons/find';
import { useScheduleMutation } from '../writing/write';
import type { CreatedSeries, LessonSeries, NewSeriesFields } from './types';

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

type Stop = { id: string; from: string };

export const useLessonSeriesActions = (planning?: PlanSender) => ({
  create: useScheduleMutation<NewSeriesFields, Planned>(createLessonSeries, undefined, { sender: planning }),
  stop: useScheduleMutation(({ id, from }: Stop, key) => stopLessonSeries(id, from, key)),
});
