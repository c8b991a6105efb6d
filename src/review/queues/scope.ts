import type { ReviewScope } from './types';

/** Who runs the school begins with everybody's work. */
export const defaultScope = (isAdmin: boolean): ReviewScope => (isAdmin ? 'all' : 'mine');

export const effectiveScope = (chosen: ReviewScope, hasStudents: boolean): ReviewScope =>
  hasStudents ? chosen : 'all';

export const scopeOptions = (hasStudents: boolean): ReviewScope[] => (hasStudents ? ['mine', 'all'] : []);

/** The service knows no word for "all". */
export const mineParam = (scope: ReviewScope) => (scope === 'mine' ? true : undefined);
