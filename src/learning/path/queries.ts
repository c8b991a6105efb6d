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
  const classes = coverage.settled ? coverage.classes : null;
  const path = buildPath(curriculum.data, overview.data, classes, { selfPaced, classic });
  return {
    overview,
    curriculum,
    coverage,
    /** Where the student is, the classes say: until they are known, no lesson is the current one. */
    path: coverage.settled ? path : { ...path, currentLessonId: null },
    /** A course without a curriculum is ready too; one whose curriculum failed to load is not. */
    ready: curriculum.data !== undefined && coverage.settled,
  };
}
