// What will not go out by itself is told, wherever its writer is by then: the thread shows it only to those who look.

import { useEffect } from 'react';
import type { DraftsStore } from '../drafts/store';
import { awaitsServer } from './outcomes';
import type { OutgoingMessage } from './types';

const watched = new Set<{ conversationId: string }>();

/** Whether somebody has this conversation before them. */
export const isWatched = (conversationId: string) => [...watched].some((one) => one.conversationId === conversationId);

export function useWatched(conversationId: string, isOpen: boolean) {
  useEffect(() => {
    if (!isOpen) return;
    const one = { conversationId };
    watched.add(one);
    return () => void watched.delete(one);
  }, [conversationId, isOpen]);
}

/** Hands on each message that has begun to wait for its writer, together with those of the same moment. */
export function onRefused(store: DraftsStore, tell: (items: readonly OutgoingMessage[]) => void) {
  let known = new Set<string>();
  let fresh: OutgoingMessage[] = [];
  store.subscribe(() => {
    const refused = store.allOutbox().filter((item) => item.status === 'failed' && !awaitsServer(item));
    const more = refused.filter(({ tempId }) => !known.has(tempId));
    known = new Set(refused.map(({ tempId }) => tempId));
    if (more.length > 0 && fresh.length === 0)
      queueMicrotask(() => {
        tell(fresh);
        fresh = [];
      });
    fresh.push(...more);
  });
}
