// The text of a message from the first letter until it is sent. Quick taps in the emoji panel come faster than views
// are drawn, so each change starts from what the one before has left. A conversation has one text, wherever it is
// written: on its own screen or in the chat of a lesson.

import { BODY_TOO_LONG } from '#/api/refusals';
import { createStore } from '#/api/store';
import { unsent } from '#/api/unsent';
import { canSend, planSend } from '../drafts/rules';
import { attachmentStore, type DraftAttachment } from '../drafts/store';
import { hasEmojiData, loadEmojiData, type EmojiRecord } from '../emoji/dataset';
import { emojiRecents } from '../emoji/recents';
import { suggest, type EmojiSuggestion } from '../emoji/search';
import { deleteGraphemeBefore, applyShortcodes, insertEmoji, replaceEmoticons, type TextEdit } from '../emoji/typing';

type State = {
  text: string;
  /** Where the field must put its caret after the app has changed the text. */
  selection?: { start: number; end: number };
  suggestion: EmojiSuggestion | null;
};

/** The service refuses a longer text. */
const MAX_LENGTH = 4000;

/** What is sent of a typed text. */
const bodyOf = (text: string) => replaceEmoticons(text).trim();
const isTooLong = (body: string) => body.length > MAX_LENGTH;

const mayBecomeEmoji = (text: string) => text.includes(':') || text.includes('<3');

/** Where the caret must be after typing. The field itself reports it a moment later. */
export function caretAfter(before: string, after: string): number {
  let same = 0;
  while (same < before.length && same < after.length && before.at(-1 - same) === after.at(-1 - same)) same++;
  return after.length - same;
}

const placeAt = (caret: number) => ({ start: caret, end: caret });
const suggestionFor = ({ text, caret }: TextEdit) => (text.includes(':') ? suggest(text, caret) : null);

export function createWriting(conversationId: string) {
  const kept = attachmentStore.text(conversationId);
  const { get, set, subscribe } = createStore<State>({ text: kept, suggestion: null });
  let caret = kept.length;

  /** Takes up what was changed elsewhere. */
  function follow() {
    const text = attachmentStore.text(conversationId);
    if (text === get().text) return;
    caret = text.length;
    set({ text, suggestion: null });
  }
  unsent.onRestored(follow);

  function write({ text, caret: next }: TextEdit, fields?: Partial<State>) {
    caret = next;
    set({ text, suggestion: null, ...fields });
    attachmentStore.setText(conversationId, text);
    const isRefused = attachmentStore.notice(conversationId)?.text === BODY_TOO_LONG;
    if (isRefused && !isTooLong(bodyOf(text))) attachmentStore.setNotice(conversationId, null);
  }

  return {
    get,
    subscribe(listener: () => void) {
      const ends = [subscribe(listener), attachmentStore.subscribe(follow)];
      return () => ends.forEach((end) => end());
    },

    type: (next: string) => {
      const before = get().text;
      if (mayBecomeEmoji(next) && !hasEmojiData())
        loadEmojiData().then(
          () => set((now) => ({ ...now, suggestion: suggestionFor({ text: now.text, caret }) })),
          () => {},
        );
      const typed = { text: next, caret: caretAfter(before, next) };
      const changed = mayBecomeEmoji(next) ? applyShortcodes(next, typed.caret) : null;
      if (changed) emojiRecents.push(changed.emoji);
      const edit = changed ?? typed;
      write(edit, { suggestion: suggestionFor(edit), ...(changed && { selection: placeAt(edit.caret) }) });
    },
    /** The field reports where its caret is. */
    moveCaret: (next: number) => {
      caret = next;
      if (get().selection) set((now) => ({ ...now, selection: undefined }));
    },
    /** Puts the field's caret after the emoji that came from the panel. */
    placeCaret: () => set((now) => ({ ...now, selection: placeAt(caret) })),

    /** Takes one of the suggestions for the word that was typed. */
    accept: ({ e }: EmojiRecord) => {
      const { text, suggestion: taken } = get();
      if (!taken) return;
      emojiRecents.push(e);
      // The caret may have gone on since.
      const edit = insertEmoji(text, taken.start, taken.start + `:${taken.query}`.length, e);
      write(edit, { selection: placeAt(edit.caret) });
    },
    hideSuggestions: () => set((now) => ({ ...now, suggestion: null })),

    pick: (glyph: string) => write(insertEmoji(get().text, caret, caret, glyph)),
    backspace: () => write(deleteGraphemeBefore(get().text, caret)),
    clear: () => write({ text: '', caret: 0 }),
  };
}

export type Writing = ReturnType<typeof createWriting>;

/** Hands the message over and empties the composer, except for files that can't be sent. A second tap sends nothing. */
export function submit(
  conversationId: string,
  writing: Writing,
  onSend: (body: string, drafts: DraftAttachment[]) => void,
) {
  const drafts = attachmentStore.drafts(conversationId);
  const body = bodyOf(writing.get().text);
  if (!canSend(body, drafts)) return;
  if (isTooLong(body)) return attachmentStore.setNotice(conversationId, { text: BODY_TOO_LONG });
  const { send, keep } = planSend(drafts);
  writing.clear();
  attachmentStore.setDrafts(conversationId, () => keep);
  attachmentStore.setNotice(conversationId, null);
  onSend(body, send);
}
