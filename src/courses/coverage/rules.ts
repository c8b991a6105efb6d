import type { ClassStates, CoverageEntry, CoverageTree } from './types';

export function classCoverage(
  tree?: CoverageTree | null,
  entries?: readonly CoverageEntry[] | null,
): ClassStates | null {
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
