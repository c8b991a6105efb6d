import { appClient, call } from '#/api/client';
import type { Sent } from '#/api/requests/http';
import type { CoverageEntry, CoverageSubject, CoverageTree } from './types';

export type SentTree = Sent<Omit<CoverageTree, 'nodes'>> & { nodes: Omit<CoverageTree['nodes'][number], 'started'>[] };
export type SentEntry = Sent<Omit<CoverageEntry, 'curriculumLessonId'>> & { lessonId?: string };

export async function fetchCoverageTree(subject: CoverageSubject): Promise<CoverageTree> {
  const { nodes, current, next } = await call<SentTree>(
    appClient().GET('/topic-coverage/tree', { params: { query: subject } }),
  );
  return {
    nodes: nodes.map((node) => ({ ...node, started: node.state !== 'TODO' })),
    current: current ?? null,
    next: next ?? null,
  };
}

export async function fetchCoverageEntries(subject: CoverageSubject): Promise<CoverageEntry[]> {
  const entries = await call<SentEntry[]>(appClient().GET('/topic-coverage/entries', { params: { query: subject } }));
  return entries.map(({ lessonId, ...entry }) => ({
    ...entry,
    curriculumLessonId: lessonId,
    completedAt: entry.completedAt ?? null,
  }));
}
