// All that a school does about lesson times.

import { availabilityRoutes } from './availability.ts';
import { lessonAiRoutes } from './lesson-ai.ts';
import { lessonRoutes } from './lessons.ts';
import { liveSessionRoutes } from './live-sessions.ts';
import { proposalRoutes } from './proposals.ts';
import { seriesRoutes } from './series.ts';
import { studentRequestRoutes } from './student-requests.ts';
import { todoRoutes } from './todo.ts';
import { topicRoutes } from './topics.ts';

/**
 * Puts the route groups for lesson times into one array, so that they can be taken in together. A
 * new group has to be added here to become part of what is exported.
 */
export const schedule = [
  lessonRoutes,
  seriesRoutes,
  topicRoutes,
  todoRoutes,
  proposalRoutes,
  availabilityRoutes,
  liveSessionRoutes,
  lessonAiRoutes,
  studentRequestRoutes,
];
