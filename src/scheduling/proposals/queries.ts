import { useQuery, type QueryClient } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { useAuth } from '#/session/auth';
import type { Term } from '../terms/types';
import { useScheduleMutation } from '../writing/mutation';
import {
  acceptTermProposal,
  counterTermProposal,
  createTermProposal,
  listTermProposalsPage,
  rejectTermProposal,
  withdrawTermProposal,
} from './api';
import { inboxCount, toInboxItem, withAnswer, type Inbox } from './inbox';
import type { TermProposal, ViewerSide } from './types';

const INBOXES = [ROOT.inbox, 'list'];

export const useViewerSide = (): ViewerSide => (useAuth().user?.isStaff ? 'staff' : 'student');

export async function listInbox(side: ViewerSide): Promise<Inbox> {
  const { items, awaitingMe } = await listTermProposalsPage({ status: 'PENDING' });
  return { items: items.map((proposal) => toInboxItem(proposal, side)), awaitingMe };
}

/** One entry and one poll for the list and its counts. */
function useInboxOf<T>(select: (inbox: Inbox) => T, enabled: boolean) {
  const side = useViewerSide();
  return useQuery({
    queryKey: [...INBOXES, side],
    queryFn: () => listInbox(side),
    refetchInterval: 30_000,
    enabled,
    select,
  });
}

export const useInbox = (enabled = true) => useInboxOf(itemsOf, enabled);
export const useInboxCount = (enabled = true) => useInboxOf(inboxCount, enabled);

const itemsOf = ({ items }: Inbox) => items;

type Answer = { id: string };

function putAnswer(client: QueryClient, answered: TermProposal) {
  for (const [key, inbox] of client.getQueriesData<Inbox>({ queryKey: INBOXES }))
    if (inbox) client.setQueryData(key, withAnswer(inbox, answered, key[2] as ViewerSide));
}

export const useTermProposalActions = () => ({
  create: useScheduleMutation(createTermProposal),
  counter: useScheduleMutation(
    ({ id, startsAt, endsAt }: Answer & Term, key) => counterTermProposal(id, { startsAt, endsAt }, key),
    putAnswer,
  ),
  accept: useScheduleMutation(
    ({ id, force }: Answer & { force?: boolean }, key) => acceptTermProposal(id, force, key),
    putAnswer,
  ),
  reject: useScheduleMutation(
    ({ id, reason }: Answer & { reason?: string }, key) => rejectTermProposal(id, reason, key),
    putAnswer,
  ),
  withdraw: useScheduleMutation(({ id }: Answer, key) => withdrawTermProposal(id, key), putAnswer),
});
