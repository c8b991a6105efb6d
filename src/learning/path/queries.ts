import { useClassCoverage } from '#/courses/coverage/queries';
import { useCurriculumStructure } from '#/courses/curriculum/queries';
import { usePracticeOverview } from '../practice/queries';
import { buildPath } from './build';

/** The path of a course, as far as its parts have loaded. */
export function useLearningPath(
  courseId: string | null | undefined,
  enabled = true,
  selfPaced = false,
  classic = false,
) {
  const overview = usePracticeOverview(courseId, enabled);
  const curriculum = useCurriculumStructure(courseId, enabled);
  const coverage = useClassCoverage(courseId, enabled);
  const classes = coverage.settled ? coverage.classes : null;
  const path = buildPath(curriculum.data, overview.data, classes, selfPaced, classic);
  const isPlaceKnown = coverage.settled && (!selfPaced || path.isKnown);
  return {
    overview,
    curriculum,
    coverage,
    /** Until it is known where the student is, by the classes or what they have passed, no lesson is the current one. */
    path: isPlaceKnown ? path : { ...path, currentLessonId: null },
    /** A course without a curriculum is ready too; one whose curriculum failed to load is not. */
    ready: curriculum.data !== undefined && coverage.settled,
  };
}
