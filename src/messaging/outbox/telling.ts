import { focusManager } from '@tanstack/react-query';
import { queryClient } from '#/api/cache/cache';
import { currentStay } from '#/api/stay';
import { showNotice, tellNotice } from '#/ui/notices';
import { getConversation } from '../conversations/api';
import { conversationTitle } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import { detailKey, listKey } from '../keys';
import { isWatched } from './refusals';
import type { OutgoingMessage } from './types';

const NOT_SENT = { title: 'Nie wysłano wiadomości', tone: 'error' } as const;

const foreground = () =>
  new Promise<void>((resolve) => {
    if (focusManager.isFocused()) return resolve();
    const stop = focusManager.subscribe((isFocused) => {
      if (!isFocused) return;
      stop();
      resolve();
    });
  });

async function titleOf(id: string, myId: string | undefined): Promise<string> {
  const conversation =
    queryClient.getQueryData<Conversation[]>(listKey)?.find((one) => one.id === id) ??
    (await queryClient.fetchQuery<Conversation>({
      queryKey: detailKey(id),
      queryFn: () => getConversation(id),
      staleTime: Infinity,
    }));
  return conversationTitle(conversation, myId, () => undefined);
}

/** Tells a person of their messages that were refused, or have waited for too long. */
export async function tellRefused(items: readonly OutgoingMessage[], myId: string | undefined): Promise<void> {
  const stay = currentStay();
  await foreground();
  const here = items.find(({ conversationId }) => isWatched(conversationId));
  const elsewhere = items.filter(({ conversationId }) => !isWatched(conversationId));
  const ids = [...new Set(elsewhere.map(({ conversationId }) => conversationId))];
  const titles = await Promise.all(ids.map((id) => titleOf(id, myId).catch(() => '')));
  if (stay.aborted) return;
  if (here) tellNotice({ ...NOT_SENT, body: here.failure?.message });
  if (ids.length > 0) showNotice({ ...NOT_SENT, body: titles.filter(Boolean).join(', ') });
}
