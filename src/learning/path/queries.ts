import { useClassCoverage } from '#/courses/coverage/queries';
import { useCurriculumStructure } from '#/courses/curriculum/queries';
import { usePracticeOverview } from '../practice/queries';
import { buildPath } from './build';
import type { PathKind } from './types';

/** The path of a course, as far as its parts have loaded. */
export function useLearningPath(
  courseId: string | null | undefined,
  { enabled = true, selfPaced, classic }: PathKind & { enabled?: boolean },
) {
  const overview = usePracticeOverview(courseId, enabled);
  const curriculum = useCurriculumStructure(courseId, enabled);
  const coverage = useClassCoverage(courseId, enabled);
  return {
    overview,
    curriculum,
    coverage,
    path: buildPath(curriculum.data, overview.data, coverage.settled ? coverage.classes : null, { selfPaced, classic }),
    /** A course without a curriculum is ready too; one whose curriculum failed to load is not. */
    ready: curriculum.data !== undefined && coverage.settled,
  };
}
