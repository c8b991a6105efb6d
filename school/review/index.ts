// What teachers look through, and what the help of AI costs.

import { creditRoutes } from './credits.ts';
import { workRoutes } from './works.ts';

export const review = [workRoutes, creditRoutes];
