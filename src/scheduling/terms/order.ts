import type { Term } from './types';

type Start = Pick<Term, 'startsAt'>;

/** The earliest first. */
export const byStart = (a: Start, b: Start) => Date.parse(a.startsAt) - Date.parse(b.startsAt);

export const latestFirst = (a: Start, b: Start) => byStart(b, a);
