// A conversation holds a few pinned messages. Those that one of its channels has pinned show too, but are not its own.

import type { Message } from '../messages/types';

export const PIN_LIMIT = 10;

/** For a pin that came without a time. */
const SOME_TIME = new Date(0).toISOString();

/** Changes when other messages of a page are pinned. */
export const pinsSignature = (messages: readonly Message[] | null | undefined) =>
  (messages ?? [])
    .filter(({ pinnedAt }) => pinnedAt)
    .map(({ id }) => id)
    .sort()
    .join(',');

export const ownPins = (pins: readonly Message[]) => pins.filter(({ viaConversationId }) => !viaConversationId);

/** The order of the own pins with one moved a place up (-1) or down (1); null when there is no such place. */
export function movePin(pins: readonly Message[], messageId: string, step: number): string[] | null {
  const ids = ownPins(pins).map(({ id }) => id);
  const from = ids.indexOf(messageId);
  const other = ids[from + step];
  if (from < 0 || other === undefined) return null;
  ids[from + step] = messageId;
  ids[from] = other;
  return ids;
}

/** Pins that `messageIds` doesn't name follow in their old order. */
export function applyPinOrder(pins: readonly Message[], messageIds: readonly string[]): Message[] {
  const named = messageIds.flatMap((id) => pins.find((pin) => pin.id === id) ?? []);
  return [...named, ...pins.filter((pin) => !named.includes(pin))];
}

/** Returns the same list when nothing changes. */
export function mergePinsIntoMessages(messages: Message[], pins: readonly Message[]): Message[] {
  const times = new Map(pins.map(({ id, pinnedAt }) => [id, pinnedAt ?? SOME_TIME]));
  const merged = messages.map((message) => {
    const pinnedAt = times.get(message.id) ?? null;
    return (message.pinnedAt ?? null) === pinnedAt ? message : { ...message, pinnedAt };
  });
  return merged.some((message, index) => message !== messages[index]) ? merged : messages;
}

export const clampPinIndex = (index: number, count: number) =>
  count <= 0 ? 0 : Math.min(Math.max(index, 0), count - 1);

export const nextPinIndex = (index: number, count: number) =>
  count <= 0 ? 0 : (clampPinIndex(index, count) + 1) % count;

/** A pinned message in one line. */
export const pinSnippet = ({ body, attachments = [] }: Message) =>
  body.replace(/\s+/g, ' ').trim() || (attachments.length > 0 ? 'Załącznik' : 'Wiadomość');
