// The text of a message while it is written. Quick taps in the emoji panel follow each other faster than views are
// drawn, so each change starts from what the one before has left.
import { createStore } from '#/api/store';
import { unsent } from '#/api/unsent';
import { attachmentStore } from '../drafts/store';
import { deleteGraphemeBefore } from '../emoji/backspace';
import { hasEmojiData, loadEmojiData } from '../emoji/dataset';
import { emojiRecents } from '../emoji/recents';
import { suggest, type EmojiSuggestion } from '../emoji/search';
import type { EmojiRecord, TextEdit } from '../emoji/types';
import { applyShortcodes, insertEmoji } from '../emoji/typing';

type State = {
  text: string;
  /** Where the field must put its caret, after something else than the person has changed the text. */
  selection?: { start: number; end: number };
  suggestion: EmojiSuggestion | null;
};

const mayBecomeEmoji = (text: string) => text.includes(':') || text.includes('<3');

/** Where the caret must be after typing. The field itself tells a moment later. */
export function caretAfter(before: string, after: string): number {
  let same = 0;
  while (same < before.length && same < after.length && before.at(-1 - same) === after.at(-1 - same)) same++;
  return after.length - same;
}

export function createWriting(conversationId: string) {
  const kept = attachmentStore.text(conversationId);
  const { get, set, subscribe } = createStore<State>({ text: kept, suggestion: null });
  let caret = kept.length;

  unsent.onRestored(() => {
    const left = attachmentStore.text(conversationId);
    if (get().text) return;
    caret = left.length;
    set((now) => ({ ...now, text: left }));
  });

  const selection = () => ({ start: caret, end: caret });
  const suggestion = (text: string) => (text.includes(':') ? suggest(text, caret) : null);

  function write(edit: TextEdit) {
    caret = edit.caret;
    attachmentStore.setText(conversationId, edit.text);
    return edit.text;
  }

  return {
    get,
    subscribe,

    type: (next: string) => {
      const before = get().text;
      if (mayBecomeEmoji(next) && !mayBecomeEmoji(before) && !hasEmojiData())
        loadEmojiData().then(
          () => set((now) => ({ ...now, suggestion: suggestion(now.text) })),
          () => {},
        );
      const typed = { text: next, caret: caretAfter(before, next) };
      const changed = mayBecomeEmoji(next) ? applyShortcodes(next, typed.caret) : null;
      if (changed) emojiRecents.push(changed.emoji);
      const text = write(changed ?? typed);
      set({ text, suggestion: suggestion(text), ...(changed && { selection: selection() }) });
    },
    /** The field tells where its caret is. */
    moveCaret: (next: number) => {
      caret = next;
      if (get().selection) set((now) => ({ ...now, selection: undefined }));
    },
    /** Puts the field's caret behind what the panel has put in. */
    placeCaret: () => set((now) => ({ ...now, selection: selection() })),

    /** Takes one of the suggestions for the word that was typed. */
    accept: ({ e }: EmojiRecord) => {
      const { text, suggestion: taken } = get();
      if (!taken) return;
      emojiRecents.push(e);
      set({ text: write(insertEmoji(text, taken.start, caret, e)), suggestion: null, selection: selection() });
    },
    hideSuggestions: () => set((now) => ({ ...now, suggestion: null })),

    pick: (glyph: string) => set({ text: write(insertEmoji(get().text, caret, caret, glyph)), suggestion: null }),
    backspace: () => set({ text: write(deleteGraphemeBefore(get().text, caret)), suggestion: null }),
    clear: () => set({ text: write({ text: '', caret: 0 }), suggestion: null }),
  };
}

export type Writing = ReturnType<typeof createWriting>;
