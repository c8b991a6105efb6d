// Oliwia and Antek reply by themselves, so that a person who tries the app alone sees a conversation live.

import { emit, iso, later, onReset } from '../base/index.ts';
import { users, type AccountName } from '../people/people.ts';
import { isUnread, listenersOf, threadOf } from './threads.ts';
import type { Conversation } from './types.ts';

const READS_AFTER_MS = 1500;
const WRITES_AFTER_MS = 4000;

const REPLIES: Partial<Record<AccountName, string[]>> = {
  oliwia: [
    'Już sprawdzam!',
    'Dobrze, że piszesz. Odpowiem, jak tylko skończę lekcję.',
    'Zapisuję, żeby nie uciekło 🐍',
    'Dziękuję za wiadomość!',
  ],
  antek: [
    'Dzień dobry! Już robię.',
    'Dobrze, słowo kwadratu.',
    'Dziękuję! Teraz rozumiem. Chyba.',
    'Zapisane. Dwa razy, bo raz w lustrze.',
  ],
};

let said = 0;
onReset(() => {
  said = 0;
});

/** After a message in a direct conversation: reads it, then says something. */
export function replySoon(conversation: Conversation, senderId: string, say: (senderId: string, body: string) => void) {
  if (conversation.type !== 'DIRECT') return;
  const other = users.find(({ id }) => id !== senderId && conversation.members.has(id));
  const replies = REPLIES[other?.account ?? 'zofia'];
  if (!other || !replies) return;
  later(READS_AFTER_MS, () => {
    for (const { message } of threadOf(other, conversation).filter(isUnread(other)))
      message.readBy.set(other.id, iso());
    emit(listenersOf(conversation), 'conversation.read', { conversationId: conversation.id });
  });
  later(WRITES_AFTER_MS, () => say(other.id, replies[said++ % replies.length]!));
}
