import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';

const uppermostWindow = () => [...document.querySelectorAll<HTMLDialogElement>('dialog:modal')].at(-1);

// Here Back belongs to the browser's history. But what lies over the page goes first, as on a phone.
globalThis.navigation?.addEventListener('navigate', (event) => {
  const uppermost = uppermostWindow();
  // Asked again and again without anything done in between, a browser leaves all the same.
  if (!uppermost?.requestClose || event.navigationType !== 'traverse' || !event.userInitiated || !event.cancelable)
    return;
  event.preventDefault();
  uppermost.requestClose();
});

export const useBackButton: typeof import('./back').useBackButton = () => {};

export const useEscape: typeof import('./back').useEscape = (onEscape, active = true) => {
  const press = useEffectEvent(onEscape);
  const isAsked = useIsFocused() && active;
  useEffect(() => {
    if (!isAsked) return;
    const around = uppermostWindow();
    const listen = (event: KeyboardEvent) => {
      // A window that has opened since then lies over it.
      if (event.key !== 'Escape' || event.isComposing || uppermostWindow() !== around) return;
      event.preventDefault();
      event.stopPropagation();
      press();
    };
    // Wherever the focus is, and before the window hears of it.
    addEventListener('keydown', listen, { capture: true });
    return () => removeEventListener('keydown', listen, { capture: true });
  }, [isAsked]);
};

/** Each tab that was visited is a step of the browser's history. */
export const BACK_FROM_TAB: typeof import('./back').BACK_FROM_TAB = 'history';
