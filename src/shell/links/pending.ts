// Links that wait: for a signed-in person, or for the answer whether to change the school.

import { createStore } from '#/api/store';
import type { IncomingLink } from './rules';

export const {
  get: getPendingLink,
  set: setPendingLink,
  subscribe: subscribePendingLink,
} = createStore<IncomingLink | null>(null);
