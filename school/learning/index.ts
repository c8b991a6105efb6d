// All that a school knows of what its students learn.

import { artifactRoutes } from './artifacts.ts';
import { coverageRoutes } from './coverage.ts';
import { curriculumRoutes } from './curriculum.ts';
import { briefRoutes } from './daily-briefs.ts';
import { enrollmentRoutes } from './enrollments.ts';
import { homeworkRoutes } from './homework.ts';
import { practiceRoutes } from './practice.ts';
import { reportRoutes } from './reports.ts';
import { sessionRoutes } from './sessions/routes.ts';
import { testRoutes } from './test-routes.ts';
import { withdrawalRoutes } from './withdrawals.ts';

/**
 * Gathers the routes of each part so that they can be taken up together. Routes imported above are
 * not in this list until they are named here; homework's cover assignments, submissions and code
 * tasks.
 */
export const learning = [
  enrollmentRoutes,
  withdrawalRoutes,
  curriculumRoutes,
  coverageRoutes,
  practiceRoutes,
  sessionRoutes,
  testRoutes,
  homeworkRoutes,
  reportRoutes,
  artifactRoutes,
  briefRoutes,
];
