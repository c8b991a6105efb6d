/** When a lesson takes place or could: two ISO instants, the end excluded. */
export type Term = { startsAt: string; endsAt: string };
