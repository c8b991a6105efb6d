// What a person has begun in each conversation: files in the composer, messages on their way, typed text. It lives as
// long as the person is in the school; the outbox keeps its part on the device.

import { createStore, useStore } from '#/api/store';
import { unsent } from '#/api/unsent';
import { noteFiles } from '#/files/lost';
import type { FileNotice } from '#/files/pick';
import type { QueuedFile } from '#/files/upload';
import type { OutgoingMessage, OutgoingAttachment } from '../outbox/outgoing';

/** A file in the composer. It goes up while the person is still writing. */
export type DraftAttachment = OutgoingAttachment &
  QueuedFile & {
    /** Of a picture that was made smaller. */
    originalSize?: number;
  };

type ByConversation<T> = ReadonlyMap<string, T>;
type State = {
  drafts: ByConversation<readonly DraftAttachment[]>;
  outbox: ByConversation<readonly OutgoingMessage[]>;
  notice: ByConversation<FileNotice | null>;
};
type Change<T> = (now: readonly T[]) => readonly T[];

const EMPTY: State = { drafts: new Map(), outbox: new Map(), notice: new Map() };
// One for all, so that a screen of a conversation without any isn't drawn again for a new empty list.
const NONE: readonly never[] = [];

/** Typed texts are kept with all that this person has not sent yet. */
export const placeOf = (conversationId: string) => `message/${conversationId}`;

export function createDraftsStore() {
  const { get, set, subscribe } = createStore(EMPTY);
  const resetHooks: (() => void)[] = [];

  const drafts = (id: string) => get().drafts.get(id) ?? NONE;
  const outbox = (id: string) => get().outbox.get(id) ?? NONE;
  const allOutbox = () => [...get().outbox.values()].flat();
  const notice = (id: string) => get().notice.get(id) ?? null;

  const setDrafts = (id: string, change: Change<DraftAttachment>) => {
    const next = change(drafts(id));
    noteFiles(placeOf(id), next.length > 0);
    set((now) => ({ ...now, drafts: new Map(now.drafts).set(id, next) }));
  };
  const setOutbox = (id: string, change: Change<OutgoingMessage>) =>
    set((now) => ({ ...now, outbox: new Map(now.outbox).set(id, change(outbox(id))) }));

  return {
    subscribe,
    drafts,
    outbox,
    notice,
    setDrafts,
    setOutbox,

    conversationIds: () => [...new Set([...get().drafts.keys(), ...get().outbox.keys()])],
    /** Files in a composer: they are kept nowhere else. */
    hasDrafts: () => [...get().drafts.values()].some((files) => files.length > 0),
    allOutbox,
    /** The conversations that hold something unsent: words, files, or messages that did not go out. */
    unsentIn: () => {
      const typed = unsent.about(placeOf('')).map((place) => place.split('/')[0]!);
      const failed = allOutbox().filter(({ status }) => status === 'failed');
      return [...new Set([...typed, ...failed.map(({ conversationId }) => conversationId)])];
    },

    /** Does nothing for a draft that is gone, so a late result never brings one back. */
    patchDraft(id: string, localId: string, fields: Partial<DraftAttachment>) {
      if (drafts(id).some((draft) => draft.localId === localId))
        setDrafts(id, (now) => now.map((draft) => (draft.localId === localId ? { ...draft, ...fields } : draft)));
    },
    /** Likewise for a message. */
    patchOutgoing(id: string, tempId: string, change: (item: OutgoingMessage) => OutgoingMessage) {
      if (outbox(id).some((item) => item.tempId === tempId))
        setOutbox(id, (now) => now.map((item) => (item.tempId === tempId ? change(item) : item)));
    },
    setNotice(id: string, next: FileNotice | null) {
      if (next !== notice(id)) set((now) => ({ ...now, notice: new Map(now.notice).set(id, next) }));
    },

    /** What was typed and not sent. */
    text: (id: string) => (unsent.get(placeOf(id)) as string | undefined) ?? '',
    setText(id: string, text: string) {
      if (text) unsent.set(placeOf(id), text);
      else unsent.remove(placeOf(id));
      set((now) => ({ ...now }));
    },

    /**
     * Forgets everything but the texts, as the stay has ended. The outbox and the uploads stop first: else they would
     * take the empty store for an empty outbox, and delete what waits on the device.
     */
    reset() {
      resetHooks.forEach((hook) => hook());
      set(EMPTY);
    },
    onReset: (hook: () => void) => void resetHooks.push(hook),
  };
}

export type DraftsStore = ReturnType<typeof createDraftsStore>;

export const attachmentStore = createDraftsStore();

const { subscribe, drafts, outbox, notice } = attachmentStore;
export const useDrafts = (id: string) => useStore({ subscribe, get: () => drafts(id) });
export const useOutbox = (id: string) => useStore({ subscribe, get: () => outbox(id) });
export const useComposerNotice = (id: string) => useStore({ subscribe, get: () => notice(id) });

/** The files on this device behind what the person has sent, so that one's own picture isn't downloaded. */
const previews = new Map<string, string>();
attachmentStore.onReset(() => previews.clear());

export const rememberLocalPreview = (attachmentId: string, uri: string) => void previews.set(attachmentId, uri);
export const forgetLocalPreview = (attachmentId: string) => void previews.delete(attachmentId);
export const localPreviewOf = (attachmentId: string) => previews.get(attachmentId);
