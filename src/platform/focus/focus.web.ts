import { useId, useLayoutEffect } from 'react';

export const useFocusHere: typeof import('./focus').useFocusHere = () => {
  const id = useId();
  // Before the focus keeper looks for a place.
  useLayoutEffect(() => {
    const title = document.getElementById(id);
    if (!title || !document.activeElement?.matches('body, :disabled')) return;
    if (title.tabIndex < 0) title.tabIndex = -1;
    title.focus({ preventScroll: true });
  }, [id]);
  return id;
};

const isField = (target: EventTarget) => target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement;

export const keepsFocus: typeof import('./focus').keepsFocus = {
  onMouseDown: (event: MouseEvent) => {
    if (event.target && !isField(event.target)) event.preventDefault();
  },
};

export const isNoStop: typeof import('./focus').isNoStop = { tabIndex: -1 };

export const leaveButton: typeof import('./focus').leaveButton = (field) => {
  if (!(document.activeElement instanceof HTMLButtonElement)) return;
  if (field) return field.focus();
  const titles = [...document.querySelectorAll('h1')];
  const title = titles.find((one) => one.checkVisibility() && !one.closest('[inert]'));
  if (!title) return;
  title.tabIndex = -1;
  title.focus();
};

export const isFromKeyboard: typeof import('./focus').isFromKeyboard = (event) => event instanceof KeyboardEvent;
