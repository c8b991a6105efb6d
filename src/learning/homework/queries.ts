import { queryOptions, useQueries, useQuery, useQueryClient, type QueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { ROOT } from '#/api/keys';
import { refusedByServer } from '#/api/problems';
import { dataOf, readNow, readState } from '#/api/read';
import { useKeyedMutation } from '#/api/send-once';
import { useNow } from '#/platform/clock';
import { useMyPracticeCourses } from '../course/queries';
import { openPractice } from '../links';
import { getHomeworkSummary, getMyCodeTask, listAssignments, listSubmissions, submitWork, type HandIn } from './api';
import { homeworkItems, openHomework, learnTabBadge, submissionLanded } from './rules';
import type { HomeworkItem } from './types';

type CourseId = string | null | undefined;

const STALE_MS = 60_000;

export const HOMEWORK_KEY = [ROOT.practice, 'homework'] as const;
export const assignmentsKey = (courseId: CourseId) => [...HOMEWORK_KEY, 'assignments', courseId] as const;
const submissionsKey = (courseId: CourseId) => [...HOMEWORK_KEY, 'submissions', courseId] as const;
const homeworkSummaryKey = (courseId: CourseId) => [...HOMEWORK_KEY, 'summary', courseId] as const;

const assignmentsQuery = (courseId: CourseId, enabled: boolean) =>
  queryOptions({
    queryKey: assignmentsKey(courseId),
    queryFn: () => listAssignments(courseId ?? ''),
    staleTime: STALE_MS,
    enabled: enabled && Boolean(courseId),
  });

const submissionsQuery = (courseId: CourseId, enabled = true) =>
  queryOptions({
    queryKey: submissionsKey(courseId),
    queryFn: () => listSubmissions(courseId ?? ''),
    staleTime: STALE_MS,
    enabled: enabled && Boolean(courseId),
  });

/** The student's homework of a course, what needs doing first. */
export function useHomework(courseId: CourseId, enabled = true) {
  const assignments = useQuery(assignmentsQuery(courseId, enabled));
  const submissions = useQuery(submissionsQuery(courseId, enabled));
  // Tasks run out of time while a screen stays open.
  const now = useNow();
  // Without the hand-ins, each task would seem to wait for one.
  const items = assignments.data && submissions.data ? homeworkItems(assignments.data, submissions.data, now) : [];
  return {
    items,
    isKnown: assignments.isSuccess && submissions.isSuccess,
    submissions: submissions.data ?? [],
    open: openHomework(items),
    /** The last refresh has failed: what is new may be missing. */
    isOutdated: assignments.isRefetchError || submissions.isRefetchError,
    ...readState(assignments, submissions),
  };
}

/** Open tasks by course; a course counts once both of its lists are there. */
export function useOpenHomeworkByCourse(courseIds: readonly string[], enabled = true): Map<string, number> {
  const assignments = useQueries({ queries: courseIds.map((id) => assignmentsQuery(id, enabled)), combine: dataOf });
  const submissions = useQueries({ queries: courseIds.map((id) => submissionsQuery(id, enabled)), combine: dataOf });
  const now = useNow();
  const open = new Map<string, number>();
  courseIds.forEach((courseId, index) => {
    const tasks = assignments[index];
    const handIns = submissions[index];
    if (tasks && handIns) open.set(courseId, openHomework(homeworkItems(tasks, handIns, now)));
  });
  return open;
}

export const useHomeworkSummary = (courseId: CourseId) =>
  useQuery({
    queryKey: homeworkSummaryKey(courseId),
    queryFn: () => getHomeworkSummary(courseId ?? ''),
    staleTime: STALE_MS,
    enabled: Boolean(courseId),
  });

/** A school without code tasks refuses; that shows at once, without a second try. */
export const useMyCodeTask = (assignmentId: string | null | undefined) =>
  useQuery({
    queryKey: [ROOT.codeTask, assignmentId],
    queryFn: () => getMyCodeTask(assignmentId ?? ''),
    staleTime: 30_000,
    retry: false,
    enabled: Boolean(assignmentId),
  });

const readAgain = (client: QueryClient) => void client.invalidateQueries({ queryKey: HOMEWORK_KEY });

/** Hands in. `before` is the id of what the student had handed in until then. */
export function useSubmitWork() {
  const client = useQueryClient();
  const { mutateAsync } = useKeyedMutation(
    ({ assignmentId, content, attachmentIds }: HandIn & { before: string | null }, key) =>
      submitWork(assignmentId, content, key, attachmentIds),
    { done: readAgain, unsure: readAgain },
  );
  return async (work: HandIn, before: string | null) => {
    try {
      // Work that was returned meanwhile is another one, though it may read the same.
      await mutateAsync({ ...work, before });
    } catch (failure) {
      if (refusedByServer(failure)) throw failure;
      const stored = await readNow(client, submissionsQuery(work.courseId)).catch(() => []);
      if (!submissionLanded(stored, work.assignmentId, work.content, before, work.attachmentIds)) throw failure;
    }
  };
}

/** The count on the learn tab: open homework of all the student's courses. */
export function useLearnTabBadge(enabled: boolean): number | '99+' | undefined {
  const { courses } = useMyPracticeCourses(enabled);
  const open = useOpenHomeworkByCourse(enabled ? courses.map(({ id }) => id) : [], enabled);
  return learnTabBadge(open.values());
}

/** Lets a screen open the tasks of its course. It draws one `<HomeworkSheet {...homework.sheet} />`. */
export function useHomeworkSheet(items: readonly HomeworkItem[]) {
  const router = useRouter();
  const [opened, open] = useState<string | null>(null);
  const close = () => open(null);
  return {
    open,
    sheet: {
      item: items.find(({ assignment }) => assignment.id === opened) ?? null,
      onClose: close,
      onPractice: ({ assignment: { id, courseId } }: HomeworkItem) => {
        close();
        openPractice(router, { courseId, kind: 'REVIEW', assignmentId: id });
      },
    },
  };
}
