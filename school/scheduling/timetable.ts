import { now, perSchool } from '../base/index.ts';
import type { School } from '../people/schools.ts';
import { seed } from './seed.ts';
import type { Proposal, Timetable } from './types.ts';

const timetables = perSchool<Timetable>(seed);

/** The school's lessons as they stand now: a proposal that nobody answered in time has lapsed. */
export function timetable(school: School): Timetable {
  const all = timetables(school);
  for (const proposal of all.proposals)
    if (proposal.status === 'PENDING' && Date.parse(proposal.expiresAt ?? '') <= now())
      closeProposal(all, proposal, 'EXPIRED');
  return all;
}

/** Ends a proposal; a request that was not accepted leaves the calendar. */
export function closeProposal(all: Timetable, proposal: Proposal, status: string) {
  proposal.status = status;
  if (status !== 'ACCEPTED') all.lessons = all.lessons.filter(({ id }) => id !== proposal.requestedLessonId);
}
