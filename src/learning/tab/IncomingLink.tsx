// Links and notifications that name a course, a task of it or the day's report. What they name may still have to load.

import { useIsFetching, useQueryClient } from '@tanstack/react-query';
import { useLocalSearchParams } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { useSetParams } from '#/platform/window/own-params';
import { ErrorState } from '#/ui';
import { showNotice } from '#/ui/notices';
import { chooseCourse } from '../course/chosen';
import { HOMEWORK_KEY } from '../homework/queries';
import { learnLinkParams } from '../links';
import { linkStep, type Courses, type Homework } from './rules';

const REFUSALS = {
  'no-course': {
    title: 'Nie znaleziono kursu',
    body: 'To powiadomienie dotyczy kursu, na który nie masz już zapisu.',
  },
  'no-task': { title: 'Nie znaleziono zadania', body: 'Mogło zostać zamknięte albo usunięte.' },
};

type Params = { assignment?: string; course?: string; report?: string };
type IncomingLinkProps = {
  mine: Courses;
  homework: Homework & { refetch: () => unknown };
  onTask: (assignmentId: string) => void;
  onReport: () => void;
};

/**
 * Follows the link that opened the tab, which stays in the tab's address until it has led somewhere. It only shows when
 * it waits for a list that has failed to load.
 */
export function IncomingLink({ mine, homework, onTask, onReport }: IncomingLinkProps) {
  const params = useLocalSearchParams<Params>();
  const setParams = useSetParams();
  const client = useQueryClient();
  const isFetching = useIsFetching({ queryKey: HOMEWORK_KEY }) > 0;
  const link = learnLinkParams(params);
  const { courseId, assignmentId } = link;
  const hasLink = Boolean(params.assignment || params.course || params.report);
  const step = hasLink ? linkStep(link, mine, homework, isFetching) : null;

  useEffect(() => {
    if (courseId) chooseCourse(courseId);
    // The task may be newer than the list.
    if (assignmentId) void client.invalidateQueries({ queryKey: HOMEWORK_KEY });
  }, [client, courseId, assignmentId]);

  const follow = useEffectEvent(() => {
    if (step === 'no-task' && client.isFetching({ queryKey: HOMEWORK_KEY }) > 0) return;
    if (step === 'no-course' || step === 'no-task') showNotice({ ...REFUSALS[step], tone: 'error' });
    else if (params.report || step === 'report') onReport();
    else if (assignmentId) onTask(assignmentId);
    setParams({ assignment: undefined, course: undefined, report: undefined });
  });
  useEffect(() => {
    if (step && step !== 'wait' && step !== 'failed') follow();
  }, [step]);
  if (step !== 'failed') return null;
  return <ErrorState compact message="Nie udało się pobrać zadania." onRetry={() => void homework.refetch()} />;
}
