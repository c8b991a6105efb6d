import { useIsFocused } from 'expo-router';
import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { rememberFocus } from '../focus/focus-keeper';
import './ModalWindow.css';
import type { ModalWindowProps } from './ModalWindow';

/** A window goes with its screen here, and comes back with it. */
export const leaveWindows: typeof import('./ModalWindow').leaveWindows = () => {};

export const openWindows: typeof import('./ModalWindow').openWindows = () =>
  document.querySelectorAll('dialog:modal').length;

// A native <dialog> puts everything behind it out of reach of keyboard and screen reader and gives the focus back.
export const ModalWindow: typeof import('./ModalWindow').ModalWindow = ({
  open,
  label,
  onShow,
  onRequestClose,
  children,
}: ModalWindowProps) => {
  const dialog = useRef<HTMLDialogElement>(null);
  const isFocused = useIsFocused();
  // The content waits for the dialog: a field that takes the focus at once must not count as what had it before.
  const [ready, setReady] = useState(false);

  const shown = useEffectEvent(() => onShow?.());

  // Closing happens in the clean-up, which React runs before any new effect. So when one window hands over to the
  // next, the focus first returns to the page, and the next window remembers the right place.
  useLayoutEffect(() => {
    const element = dialog.current;
    if (!open || !isFocused || !element) return;
    const leadBack = rememberFocus();
    element.showModal();
    setReady(true);
    shown();
    return () => {
      element.close();
      // A closed <dialog> gives the focus back, but not to a page that another one still covers, nor to what came for
      // an opener that has gone. When several close at once, what opened one of them is free in the end.
      queueMicrotask(leadBack);
    };
  }, [open, isFocused]);

  return createPortal(
    <dialog
      ref={dialog}
      className="modal-window"
      aria-label={label}
      inert={!open}
      hidden={open && !isFocused}
      onKeyDownCapture={(event) => {
        if (event.key !== 'Escape' || event.nativeEvent.isComposing) return;
        // Windows opened from this one are its children in React, though not on the page.
        if (!event.currentTarget.contains(event.target as Node)) return;
        event.preventDefault();
        event.stopPropagation();
        onRequestClose();
      }}
      // Both events also come up from such a window, and a file field tells of a cancelled choice with the first.
      onCancel={(event) => {
        if (event.target !== event.currentTarget || !event.cancelable) return;
        event.preventDefault();
        onRequestClose();
      }}
      onClose={({ target, currentTarget }) => {
        if (target !== currentTarget || !open || !isFocused) return;
        // Asked often enough, a browser closes a dialog by itself.
        currentTarget.showModal();
        onRequestClose();
      }}
    >
      {ready && children}
    </dialog>,
    document.body,
  );
};
