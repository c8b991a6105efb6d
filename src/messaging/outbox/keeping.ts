// Keeps the outbox on the device, and takes up what the last run of the app left there.

import { outboxSignature, type OutboxOwner } from './document';
import type { OutboxPorts } from './ports';
import type { OutgoingMessage } from './types';

const AGAIN_MS = 2000;

type Ports = Pick<OutboxPorts, 'store' | 'disk' | 'clock'> & { onLoaded: () => void };

export function createKeeper({ store, disk, clock, onLoaded }: Ports) {
  let stay: { owner: OutboxOwner; isLoaded: boolean } | null = null;
  let saved = '';

  function save() {
    const items = store.allOutbox();
    const signature = outboxSignature(items);
    // What was never read must not be written over.
    if (!stay?.isLoaded || signature === saved) return;
    saved = signature;
    disk.save(items, stay.owner).catch(() => {
      saved = '';
      clock.after(AGAIN_MS, save);
    });
  }

  /** What was left goes before what has been written since. */
  function add(left: readonly OutgoingMessage[]) {
    const known = new Set(store.allOutbox().map(({ tempId }) => tempId));
    for (const id of new Set(left.map(({ conversationId }) => conversationId))) {
      const before = left.filter(({ conversationId, tempId }) => conversationId === id && !known.has(tempId));
      store.setOutbox(id, (now) => [...before, ...now]);
    }
  }

  async function load(mine: NonNullable<typeof stay>) {
    let left: OutgoingMessage[];
    try {
      left = await disk.load(mine.owner, clock.now());
    } catch {
      clock.after(AGAIN_MS, () => stay === mine && void load(mine));
      return;
    }
    if (stay !== mine) return;
    add(left);
    mine.isLoaded = true;
    save();
    void disk.prune(store.allOutbox().map(({ tempId }) => tempId));
    onLoaded();
  }

  store.subscribe(save);

  return {
    /** Ends with the first try to read what is there. After a failed one, more follow. */
    async hydrate(owner: OutboxOwner) {
      if (stay?.owner.uid === owner.uid && stay.owner.tid === owner.tid) return;
      stay = { owner, isLoaded: false };
      saved = '';
      await load(stay);
    },
    forget() {
      stay = null;
      saved = '';
    },
  };
}
