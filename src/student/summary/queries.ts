// What AI has written for students about their lessons, by lesson.

import { hasFailed, isWaiting } from '#/api/read';
import { useAiArtifacts } from '#/courses/artifacts/queries';
import type { AiArtifact, ArtifactType } from '#/courses/artifacts/types';
import { artifactAiLabel } from '#/ui/marks/ai-label';
import { parseOutline } from './outline';

type Read = Pick<AiArtifact, 'type' | 'status' | 'sourceId' | 'content'>;

/** The first published text of each lesson counts. */
export function firstOfEach<Artifact extends Read>(artifacts: readonly Artifact[] | undefined, type: ArtifactType) {
  const first = new Map<string, Artifact>();
  for (const one of artifacts ?? [])
    if (one.type === type && one.status === 'PUBLISHED' && one.sourceId && !first.has(one.sourceId))
      first.set(one.sourceId, one);
  return first;
}

const published = (type: ArtifactType) => ({ audience: 'STUDENT', status: 'PUBLISHED', type }) as const;

/** For the lists of lessons: their digests, outlines and, where it is asked for, whether there is a whole summary. */
export function useSummaries(withSummaries = true) {
  const digests = useAiArtifacts(published('STUDENT_DIGEST'));
  const outlines = useAiArtifacts(published('STUDENT_OUTLINE'));
  const summaries = useAiArtifacts(published('STUDENT_SUMMARY'), withSummaries);
  const reads = withSummaries ? [digests, outlines, summaries] : [digests, outlines];
  const digestOf = firstOfEach(digests.data, 'STUDENT_DIGEST');
  const outlineOf = firstOfEach(outlines.data, 'STUDENT_OUTLINE');
  const summaryOf = firstOfEach(summaries.data, 'STUDENT_SUMMARY');
  return {
    /** What a list shows of a lesson. */
    of: (lessonId: string) => {
      const digest = digestOf.get(lessonId);
      return {
        text: digest?.content ?? '',
        label: digest && artifactAiLabel(digest),
        tasks: parseOutline(outlineOf.get(lessonId)?.content)?.tasks ?? [],
        hasSummary: summaryOf.has(lessonId),
      };
    },
    has: (lessonId: string) => digestOf.has(lessonId) || outlineOf.has(lessonId),
    isLoading: reads.some(isWaiting),
    isError: reads.some(hasFailed),
    refetch: () => Promise.all(reads.map((read) => read.refetch())),
  };
}

export type Summaries = ReturnType<typeof useSummaries>;
