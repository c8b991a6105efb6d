import { beforeEach, expect, test, vi } from 'vitest';
import { finalFailure } from '#/files/failures';
import { attachmentStore, type DraftAttachment } from '../drafts/store';
import { setEmojiData } from '../emoji/dataset';
import { emojiRecents } from '../emoji/recents';
import { emojiPanelHeight, openAfterKeyboard } from './use-emoji-panel';
import { submit, caretAfter, createWriting } from './writing';

const thumb = { e: '👍️', n: 'kciuk w górę', s: ['+1', 'thumbsup'], k: [], g: 1 };

beforeEach(() => {
  attachmentStore.reset();
  setEmojiData([thumb]);
});

test.each([
  ['', 'a', 1],
  ['kot', 'kot ', 4],
  ['kot', 'krot', 2],
  ['kot', 'kt', 1],
  ['kot', '', 0],
])('from “%s” to “%s” the caret is at %i', (before, after, caret) => expect(caretAfter(before, after)).toBe(caret));

test('what is typed becomes emoji, with the caret behind them', () => {
  const writing = createWriting('c');
  writing.type('ok :+1:');
  expect(writing.get()).toMatchObject({ text: 'ok 👍️', selection: { start: 6, end: 6 } });
  expect(emojiRecents.list()[0]).toBe('👍️');
  writing.moveCaret(6);
  expect(writing.get().selection).toBeUndefined();
  writing.type('ok 👍️ :thu');
  writing.accept(writing.get().suggestion!.items[0]!);
  expect(writing.get()).toMatchObject({ text: 'ok 👍️ 👍️', suggestion: null });
});

test('a suggestion takes the place of its own word, though the caret has gone on', () => {
  const writing = createWriting('c');
  writing.type('Weź zeszyt i cyrkiel');
  writing.moveCaret(10);
  writing.type('Weź zeszyt :thu i cyrkiel');
  writing.moveCaret(25);
  writing.accept(writing.get().suggestion!.items[0]!);
  expect(writing.get()).toMatchObject({ text: 'Weź zeszyt 👍️ i cyrkiel', selection: { start: 14, end: 14 } });
});

test('a text that was kept with a colon in it gets suggestions too', async () => {
  setEmojiData([]);
  attachmentStore.setText('c', 'Zabierz: :');
  const writing = createWriting('c');
  writing.type('Zabierz: :pizza');
  await vi.waitFor(() => expect(writing.get().suggestion?.items[0]?.e).toBe('🍕'));
});

test('quick taps in the panel follow each other where the caret was', () => {
  const writing = createWriting('c');
  writing.type('ab');
  writing.moveCaret(1);
  writing.pick('😀');
  writing.pick('👍🏽');
  expect(writing.get().text).toBe('a😀👍🏽b');
  writing.backspace();
  expect(writing.get().text).toBe('a😀b');
});

test('a text waits in its conversation until it is sent', () => {
  createWriting('c').type('Jutro');
  const writing = createWriting('c');
  writing.pick('😀');
  expect(writing.get().text).toBe('Jutro😀');
  expect(createWriting('other').get().text).toBe('');
  writing.clear();
  expect(createWriting('c').get().text).toBe('');
});

test('what is typed or sent in the chat of a lesson is so in its conversation too', () => {
  const [chat, conversation] = [createWriting('c'), createWriting('c')];
  conversation.subscribe(() => {});
  chat.type('Już jestem');
  expect(conversation.get().text).toBe('Już jestem');
  conversation.pick('!');
  submit('c', chat, () => {});
  expect(conversation.get().text).toBe('');
});

const draft = (localId: string, fields: Partial<DraftAttachment>) =>
  ({ localId, status: 'done', ...fields }) as DraftAttachment;
const tooLarge = draft('large', { status: 'error', failure: finalFailure('tooLarge', 'Plik jest za duży.') });

test('sending takes along what can go, once', () => {
  const onSend = vi.fn();
  const writing = createWriting('c');
  attachmentStore.setDrafts('c', () => [draft('a', {}), tooLarge]);
  writing.type('  Dobrze ;) ');
  submit('c', writing, onSend);
  submit('c', writing, onSend);
  expect(onSend.mock.calls).toEqual([['Dobrze 😉', [draft('a', {})]]]);
  expect(attachmentStore.drafts('c')).toEqual([tooLarge]);
  expect(writing.get().text).toBe('');
});

test('a text that is too long is not lost', () => {
  const onSend = vi.fn();
  const writing = createWriting('c');
  writing.type('a'.repeat(4001));
  submit('c', writing, onSend);
  expect(onSend).not.toHaveBeenCalled();
  expect(writing.get().text).toHaveLength(4001);
  expect(attachmentStore.notice('c')?.text).toBe('Wiadomość jest za długa (maks. 4000 znaków).');
  writing.type('a'.repeat(4000));
  expect(attachmentStore.notice('c')).toBeNull();
  submit('c', writing, onSend);
  expect(onSend).toHaveBeenCalledOnce();
});

test.each([
  [{ windowHeight: 800 }, 320],
  [{ windowHeight: 500 }, 260],
  [{ windowHeight: 1200 }, 420],
  [{ keyboardHeight: 300 }, 300],
  [{ keyboardHeight: 149 }, 320],
  [{ keyboardHeight: 450 }, 420],
  [{ keyboardHeight: 300, compact: true }, 240],
  [{ keyboardHeight: 300, searching: true }, 150],
  [{ compact: true, searching: true }, 150],
])('for %o the emoji panel is %i high', (place, height) =>
  expect(emojiPanelHeight({ windowHeight: 800, compact: false, searching: false, ...place })).toBe(height),
);

test('a sheet opens once the keyboard has gone, or does not tell', () => {
  vi.useFakeTimers();
  const onHidden = vi.fn((_listener: () => void) => () => {});
  const keyboard = { isUp: () => true, onHidden, dismiss: vi.fn() };
  const open = vi.fn();
  openAfterKeyboard(keyboard, open);
  expect(keyboard.dismiss).toHaveBeenCalledOnce();
  onHidden.mock.lastCall![0]();
  vi.advanceTimersByTime(1000);
  expect(open).toHaveBeenCalledTimes(1);

  openAfterKeyboard(keyboard, open);
  vi.advanceTimersByTime(400);
  expect(open).toHaveBeenCalledTimes(2);

  openAfterKeyboard(keyboard, open)();
  vi.advanceTimersByTime(1000);
  expect(open).toHaveBeenCalledTimes(2);

  openAfterKeyboard({ ...keyboard, isUp: () => false }, open);
  expect(open).toHaveBeenCalledTimes(3);
  vi.useRealTimers();
});
