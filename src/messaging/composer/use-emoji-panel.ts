// Keyboard, emoji panel and attach sheet share the place below the text: which of them has it, and how high it is.

// oxlint-disable-next-line import/no-duplicates -- runs it at once: it must watch the keyboard from the start
import '#/platform/window/soft-keyboard';
import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useId, useRef, type RefObject, type ComponentRef } from 'react';
import type { TextInput } from 'react-native';
import { createStore, useStore } from '#/api/store';
import { useBackButton } from '#/platform/window/back';
import { softKeyboard } from '#/platform/window/soft-keyboard';

/** In dp. */
const EMOJI_PANEL = {
  min: 260,
  max: 420,
  /** Of the window, while no keyboard was seen. */
  fallbackRatio: 0.4,
  /** Anything lower is just a keyboard's toolbar. */
  minKeyboard: 150,
  compact: 240,
  searching: 150,
};

type Place = { keyboardHeight?: number; windowHeight: number; compact: boolean; searching: boolean };

/** As high as the keyboard, in whose place it stands. */
export function emojiPanelHeight({ keyboardHeight = 0, windowHeight, compact, searching }: Place): number {
  const { min, max, fallbackRatio, minKeyboard } = EMOJI_PANEL;
  if (searching) return EMOJI_PANEL.searching;
  const wanted = keyboardHeight >= minKeyboard ? keyboardHeight : windowHeight * fallbackRatio;
  const height = Math.round(Math.min(max, Math.max(min, wanted)));
  return compact ? Math.min(height, EMOJI_PANEL.compact) : height;
}

/** The longest wait for the keyboard to go. */
const KEYBOARD_HIDE_TIMEOUT_MS = 400;

type Listening = (listener: () => void) => () => void;
type Keyboard = { isUp: () => boolean; onHidden: Listening; dismiss: () => void };

/** Runs the action once: at the event, or when the time is up. Returns a function that cancels it. */
function whenTold(tells: Listening, timeoutMs: number, action: () => void): () => void {
  const fire = () => {
    cancel();
    action();
  };
  const stop = tells(fire);
  const timer = setTimeout(fire, timeoutMs);
  const cancel = () => {
    stop();
    clearTimeout(timer);
  };
  return cancel;
}

/** Hides the keyboard and runs the action once it has gone. Returns a function that cancels it. */
export function openAfterKeyboard(keyboard: Keyboard, action: () => void): () => void {
  if (!keyboard.isUp()) {
    action();
    return () => {};
  }
  const cancel = whenTold(keyboard.onHidden, KEYBOARD_HIDE_TIMEOUT_MS, action);
  keyboard.dismiss();
  return cancel;
}

/** How long the panel waits for the keyboard that takes its place. With a hardware keyboard none comes up. */
const PANEL_CLOSE_DELAY_MS = 600;

/** "leaving": the keyboard was asked for, and the panel keeps its place until that is up. */
type Phase = 'open' | 'searching' | 'leaving';

/** There is one panel in the app, below one composer. It is as high as the keyboard was. */
type Panel = { composer: string; phase: Phase; keyboardHeight?: number };
const emojiPanel = createStore<Panel | null>(null);

/** Whether the panel stands where the keyboard would, and covers what lies there. */
export const useEmojiPanelOpen = () => useStore(emojiPanel) !== null;

/** Lets the emoji panel, the keyboard and the attach sheet take turns below a text field. */
export function useEmojiPanel(field: RefObject<ComponentRef<typeof TextInput> | null>) {
  const composer = useId();
  const mine = (panel: Panel | null) => (panel?.composer === composer ? panel : null);
  const { phase = null, keyboardHeight } = mine(useStore(emojiPanel)) ?? {};
  /** What waits for the keyboard to come or to go. */
  const cancelWaiting = useRef(() => {});

  // Event handlers ask the store: the last render may be out of date.
  const phaseNow = () => mine(emojiPanel.get())?.phase ?? null;
  const set = (next: Phase) => emojiPanel.set({ composer, phase: next, keyboardHeight: softKeyboard.lastHeight() });
  const wait = (cancel = () => {}) => {
    cancelWaiting.current();
    cancelWaiting.current = cancel;
  };

  const close = () => {
    wait();
    if (phaseNow()) emojiPanel.set(null);
  };
  /** The person types into the field again. */
  const leave = () => {
    if (!phaseNow()) return;
    if (softKeyboard.isUp() || !softKeyboard.isKnown) return close();
    set('leaving');
    wait(whenTold(softKeyboard.onShown, PANEL_CLOSE_DELAY_MS, close));
  };

  const end = useEffectEvent(close);
  const isFocused = useIsFocused();
  // It goes with its screen, also when that only lies beneath another one.
  useEffect(() => (isFocused ? () => end() : undefined), [isFocused]);
  // The keyboard has come up for another field.
  useEffect(() => (phase === 'open' ? softKeyboard.onShown(end) : undefined), [phase]);
  useBackButton(close, phase !== null);

  return {
    isOpen: phase !== null,
    isSearching: phase === 'searching',
    keyboardHeight,
    /** Whether emoji go to where the caret was, since the field has lost the focus. */
    holdsCaret: () => phaseNow() !== null && phaseNow() !== 'leaving',
    leave,
    open: () => {
      wait();
      set('open');
      // The panel takes its place first, or the field would sink with the keyboard and rise again.
      requestAnimationFrame(softKeyboard.dismiss);
    },
    backToField: () => {
      field.current?.focus();
      leave();
    },
    search: (isSearching: boolean) => {
      if (phaseNow() !== 'leaving' && phaseNow()) set(isSearching ? 'searching' : 'open');
    },
    /** Runs the action once neither panel nor keyboard is in the way. */
    clearAway: (action: () => void) => {
      close();
      wait(openAfterKeyboard(softKeyboard, action));
    },
  };
}

export type PanelTurn = ReturnType<typeof useEmojiPanel>;
