import { now, perSchool } from '../base/index.ts';
import type { Tenant } from '../people/schools.ts';
import type { Proposal, Timetable } from './records.ts';
import { seed } from './seed.ts';

const timetables = perSchool<Timetable>(seed);

/** The school's lessons as they stand now: a proposal that nobody answered in time has lapsed. */
export function timetable(school: Tenant): Timetable {
  const all = timetables(school);
  for (const proposal of all.proposals)
    if (proposal.status === 'PENDING' && Date.parse(proposal.expiresAt ?? '') <= now()) close(all, proposal, 'EXPIRED');
  return all;
}

/** Ends a proposal; a request that was not accepted leaves the calendar. */
export function close(all: Timetable, proposal: Proposal, status: string) {
  proposal.status = status;
  if (status !== 'ACCEPTED') all.lessons = all.lessons.filter(({ id }) => id !== proposal.requestedLessonId);
}
