import { useEffect, useEffectEvent, useId, useRef, type RefObject, type ComponentRef } from 'react';
import type { TextInput } from 'react-native';
import { createStore, useStore } from '#/api/store';
import { useBackButton } from '#/platform/window/back';
import { softKeyboard } from '#/platform/window/soft-keyboard';
import { openAfterKeyboard, whenTold } from './after-keyboard';
// It has to see the keyboard come up before anybody asks for it.
import '#/platform/window/soft-keyboard';

/** How long the panel waits for the keyboard that takes its place. On a real one nothing comes up. */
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

  // What happens asks the store: the view may be drawn later.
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
  useEffect(() => end, []);
  // The keyboard has come up for something else.
  useEffect(() => (phase === 'open' ? softKeyboard.onShown(end) : undefined), [phase]);
  useBackButton(close, phase !== null);

  return {
    isOpen: phase !== null,
    isSearching: phase === 'searching',
    keyboardHeight,
    /** Whether emoji come to where the caret was: the field itself has none. */
    holdsCaret: () => phaseNow() !== null && phaseNow() !== 'leaving',
    leave,
    open: () => {
      wait();
      set('open');
      // The panel has its place first. Else the field would sink with the keyboard and come up again.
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
