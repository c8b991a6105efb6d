// The outbox: every message that a person sends stands in it until the server has it, whatever happens in between.

import { forgetLocalPreview, localPreviewOf } from '../drafts/previews';
import type { DraftAttachment } from '../drafts/types';
import { isOutboxUri, type OutboxOwner } from './document';
import { createKeeper } from './keeping';
import { TEMP_PREFIX, toOutgoing } from './model';
import type { OutboxPorts } from './ports';
import { createSender } from './sending';
import type { OutgoingMessage } from './types';

/** What has come takes a moment until it shows. */
const SENT_STAYS_MS = 250;

type Outgoing = {
  conversationId: string;
  body: string;
  sessionId?: string | null;
  attachments: readonly DraftAttachment[];
};

export function createOutbox(ports: OutboxPorts) {
  const { store, disk, online, clock, newKey } = ports;

  /** Takes a message out to be written anew. Its files stay on the device until the next start. */
  const takeBack = (conversationId: string, tempId: string) => {
    const item = store.outbox(conversationId).find((one) => one.tempId === tempId);
    store.setOutbox(conversationId, (now) => now.filter((one) => one !== item));
    return item;
  };

  const drop = (conversationId: string, tempId: string) => {
    const item = takeBack(conversationId, tempId);
    for (const { attachment } of item?.attachments ?? [])
      if (attachment && isOutboxUri(localPreviewOf(attachment.id) ?? '')) forgetLocalPreview(attachment.id);
    void disk.deleteFiles(tempId);
  };

  /**
   * Call it before a conversation is read, and what it gives once that has come: by then the thread has the server's own
   * of all that was sent before, which leaves the outbox.
   */
  const sentBefore = (conversationId: string) => {
    const sent = store.outbox(conversationId).filter(({ serverId }) => serverId);
    return () => {
      if (sent.length > 0) clock.after(SENT_STAYS_MS, () => sent.forEach(({ tempId }) => drop(conversationId, tempId)));
    };
  };

  let sender = createSender(ports);

  /** What the last run left goes first, so everything waits until that is read. */
  let ready = Promise.resolve();
  const go = () => void ready.then(() => sender.resume());

  const goWhenOnline = (isOnline: boolean) => {
    if (isOnline) go();
  };
  const keeper = createKeeper({ ...ports, onLoaded: () => goWhenOnline(online.isOnline()) });

  online.subscribe(goWhenOnline);
  store.onReset(() => {
    sender.stop();
    sender = createSender(ports);
    keeper.forget();
  });

  /** Takes up the messages that a person left in a school. */
  const hydrate = (owner: OutboxOwner) => {
    ready = keeper.hydrate(owner);
    return ready;
  };

  const send = ({ conversationId, body, sessionId = null, attachments }: Outgoing) => {
    const item: OutgoingMessage = {
      tempId: TEMP_PREFIX + newKey(),
      conversationId,
      body,
      sessionId,
      sentAt: new Date(clock.now()).toISOString(),
      messageKey: newKey(),
      attachments: attachments.map(toOutgoing),
      status: 'sending',
    };
    store.setOutbox(conversationId, (now) => [...now, item]);
    if (attachments.length > 0) void disk.keepFiles(item);
    go();
  };

  const retry = (conversationId: string, tempId: string) => {
    store.patchOutgoing(conversationId, tempId, (item) => ({ ...item, status: 'sending', failure: undefined }));
    go();
  };

  return { hydrate, send, retry, takeBack, drop, sentBefore };
}
