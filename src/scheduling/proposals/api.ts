import { appClient, call, idem } from '#/api/client';
import { type Query, withDefaults } from '#/api/requests/http';
import type { Term } from '../terms/types';
import type { CreatedProposal, TermProposal, TermProposalPage, TermProposalPreview } from './types';

/** Who teaches what in a lesson that does not exist yet. */
export type NewLesson = { instructorId: string; courseId: string };

/** One lesson to move, an open choice for its student, or a request for a new lesson or weekly series. */
export type ProposalFields = Partial<Term> & {
  lessonId?: string;
  /** FOLLOWING also moves the later lessons of the series. */
  scope?: 'OCCURRENCE' | 'FOLLOWING';
  openChoice?: boolean;
  newLesson?: NewLesson;
  rrule?: string;
  timezone?: string;
};

const withChoice = (fields: ProposalFields) => ({ openChoice: false, ...fields });

export const createTermProposal = (fields: ProposalFields, key?: string) =>
  call<CreatedProposal>(
    appClient().POST('/term-proposals', { params: { header: idem(key) }, body: withChoice(fields) }),
  );

export const previewTermProposal = (fields: ProposalFields) =>
  call<TermProposalPreview>(appClient().POST('/term-proposals/preview', { body: withChoice(fields) }));

export const listTermProposalsPage = async (query: Query = {}) =>
  withDefaults(await call<TermProposalPage>(appClient().GET('/term-proposals', { params: { query } })), { items: [] });

export const counterTermProposal = (proposalId: string, { startsAt, endsAt }: Term, key?: string) =>
  decide('/term-proposals/{proposalId}/counter', proposalId, { startsAt, endsAt }, key);

export const acceptTermProposal = (proposalId: string, force = false, key?: string) =>
  decide('/term-proposals/{proposalId}/accept', proposalId, { force }, key);

export const rejectTermProposal = (proposalId: string, reason?: string, key?: string) =>
  decide('/term-proposals/{proposalId}/reject', proposalId, reason ? { reason } : {}, key);

export const withdrawTermProposal = (proposalId: string, key?: string) =>
  decide('/term-proposals/{proposalId}/withdraw', proposalId, undefined, key);

const decide = (path: `/term-proposals/{proposalId}/${string}`, proposalId: string, body?: object, key?: string) =>
  call<TermProposal>(appClient().POST(path, { params: { path: { proposalId }, header: idem(key) }, body }));
