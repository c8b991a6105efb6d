import { isChannel } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import { matchesQuery } from '../match';

export type ListFilter = 'all' | 'unread' | 'channels';
export type ListEntry = { conversation: Conversation; title: string };

const lastAt = ({ lastMessageAt, createdAt }: Conversation) => lastMessageAt || createdAt;

/** The latest first. The service's times can be compared as texts. */
export const inOrder = (conversations: readonly Conversation[]) =>
  [...conversations].sort((a, b) => Number(lastAt(b) > lastAt(a)) - Number(lastAt(b) < lastAt(a)));

export const unreadTotal = (conversations: readonly Conversation[]) =>
  conversations.reduce((total, { unreadCount }) => total + Math.max(0, unreadCount), 0);

/** A search looks at the names and at what was written last. */
export const visibleEntries = (entries: readonly ListEntry[], filter: ListFilter, query: string) =>
  entries.filter(
    ({ conversation, title }) =>
      (filter === 'all' || (filter === 'unread' ? conversation.unreadCount > 0 : isChannel(conversation))) &&
      (matchesQuery(title, query) || matchesQuery(conversation.lastMessagePreview, query)),
  );
