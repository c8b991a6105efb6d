import { useQuery } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { useScheduleMutation } from '../writing/mutation';
import { createLessonSeries, getLessonSeries, stopLessonSeries } from './api';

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
