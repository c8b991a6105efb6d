import { useEffect } from 'react';

let isHeld = false;

function refuse(event: Event) {
  if (!isHeld || !event.cancelable) return;
  event.preventDefault();
  event.stopPropagation();
}

function hold(held: boolean) {
  if (held) isHeld = true;
  // The click comes after the end of the gesture, in the same turn.
  else setTimeout(() => (isHeld = false));
}

export const usePageHold: typeof import('./page-hold').usePageHold = () => {
  useEffect(() => {
    // A browser heeds only those who listened when the finger came down.
    window.addEventListener('touchmove', refuse, { passive: false });
    window.addEventListener('click', refuse, { capture: true });
    return () => {
      window.removeEventListener('touchmove', refuse);
      window.removeEventListener('click', refuse, { capture: true });
    };
  }, []);
  return hold;
};
