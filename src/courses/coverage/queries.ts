import { queryOptions, useQuery } from '@tanstack/react-query';
import { appClient, call, callList } from '#/api/client';
import { ROOT } from '#/api/keys';
import { hasFailed } from '#/api/read';
import { type Sent, withDefaults } from '#/api/requests/http';
import { useAuth } from '#/session/auth';
import type { CoverageSubject, ClassStates, CoverageEntry, CoverageTree } from './types';

export type SentTree = Sent<Omit<CoverageTree, 'nodes'>> & { nodes?: Omit<CoverageTree['nodes'][number], 'started'>[] };
export type SentEntry = Sent<Omit<CoverageEntry, 'curriculumLessonId'>> & { lessonId?: string };

const UNTITLED = { title: '' };

export async function fetchCoverageTree(subject: CoverageSubject): Promise<CoverageTree> {
  const {
    nodes = [],
    current,
    next,
  } = await call<SentTree>(appClient().GET('/topic-coverage/tree', { params: { query: subject } }));
  return {
    nodes: nodes.map((node) => ({ ...withDefaults(node, UNTITLED), started: node.state !== 'TODO' })),
    current: current ? withDefaults(current, UNTITLED) : null,
    next: next ? withDefaults(next, UNTITLED) : null,
  };
}

export async function fetchCoverageEntries(subject: CoverageSubject): Promise<CoverageEntry[]> {
  const entries = await callList<SentEntry>(appClient().GET('/topic-coverage/entries', { params: { query: subject } }));
  return entries.map(({ lessonId, ...entry }) => ({
    ...withDefaults(entry, { sessionIds: [] }),
    curriculumLessonId: lessonId,
    completedAt: entry.completedAt ?? null,
  }));
}

function classCoverage(tree?: CoverageTree | null, entries?: readonly CoverageEntry[] | null): ClassStates | null {
  const begun = new Set(
    entries?.filter(({ status }) => status === 'IN_PROGRESS').map(({ curriculumLessonId }) => curriculumLessonId),
  );
  const states = new Map(
    tree?.nodes.flatMap(({ lessonId, state }) =>
      lessonId ? [[lessonId, state === 'DONE' ? 'done' : begun.has(lessonId) ? 'current' : 'upcoming'] as const] : [],
    ),
  );
  return states.size > 0 ? states : null;
}

const STALE_MS = 60_000;

const subject = (studentId: string, courseId: string): CoverageSubject => ({
  subjectType: 'STUDENT',
  subjectId: studentId,
  courseId,
});

// The refresh of one course finds these keys by their fourth element.
export const coverageTreeQuery = (studentId: string, courseId: string, enabled = true) =>
  queryOptions({
    queryKey: [ROOT.topicCoverage, 'tree', studentId, courseId],
    queryFn: () => fetchCoverageTree(subject(studentId, courseId)),
    staleTime: STALE_MS,
    enabled,
  });

export const coverageEntriesQuery = (studentId: string, courseId: string, enabled = true) =>
  queryOptions({
    queryKey: [ROOT.topicCoverage, 'entries', studentId, courseId],
    queryFn: () => fetchCoverageEntries(subject(studentId, courseId)),
    staleTime: STALE_MS,
    enabled,
  });

/** How far the signed-in student's classes are in a course. */
export function useClassCoverage(courseId: string | null | undefined, enabled = true) {
  const uid = useAuth().user?.uid;
  const isOn = enabled && Boolean(courseId && uid);
  const tree = useQuery(coverageTreeQuery(uid ?? '', courseId ?? '', isOn));
  const entries = useQuery(coverageEntriesQuery(uid ?? '', courseId ?? '', isOn));
  return {
    classes: classCoverage(tree.data, entries.data),
    entries: entries.data,
    /** Nobody has to wait for them: both have come, or failed, or there is no connection. */
    settled: !isOn || [tree, entries].every((read) => read.isFetched || hasFailed(read)),
    refetch: () => Promise.all(isOn ? [tree.refetch(), entries.refetch()] : []),
  };
}
