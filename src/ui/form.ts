// What a form and its fields know of each other. Every sheet is one; a form on a screen stands in `ScreenForm`.

import { createContext, use, useEffect, useState } from 'react';
import { softKeyboard } from '#/platform/window/soft-keyboard';
import type { Unsaved } from '#/platform/window/unsaved';

type FormScope = {
  /** What it holds is on its way: nothing of it can be changed. */
  isSending: boolean;
  /** Both are called by a part of the form, and give what takes that back. */
  hold: (what: Unsaved) => () => void;
  send: () => () => void;
};

/** Null where what is typed belongs to no form: a message, an answer, a setting saved at each tap. */
export const FormContext = createContext<FormScope | null>(null);

const NOTHING = { sending: 0, text: 0, files: 0, choice: 0 };

/** For whoever draws a form: what its parts tell of themselves. */
export function useFormScope() {
  const [counts, setCounts] = useState(NOTHING);
  const [{ hold, send }] = useState(() => {
    const add = (what: keyof typeof NOTHING) => {
      setCounts((now) => ({ ...now, [what]: now[what] + 1 }));
      return () => setCounts((now) => ({ ...now, [what]: now[what] - 1 }));
    };
    const sending = () => {
      if (softKeyboard.isUp()) softKeyboard.dismiss();
      return add('sending');
    };
    return { hold: add, send: sending };
  });
  const isSending = counts.sending > 0;
  return {
    scope: { isSending, hold, send },
    isSending,
    holds: (['text', 'files', 'choice'] as const).filter((what) => counts[what] > 0),
  };
}

/** Whether the form around this is being sent. The kit's fields and choices see to it by themselves. */
export const useIsSending = () => use(FormContext)?.isSending ?? false;

/** Tells the form around this that it holds something that closing would throw away. */
export function useHeld(what: Unsaved, isHeld: boolean) {
  const hold = use(FormContext)?.hold;
  useEffect(() => (isHeld ? hold?.(what) : undefined), [hold, what, isHeld]);
}

/** Tells the form around this that it is being sent. */
export function useSends(isSending: boolean) {
  const send = use(FormContext)?.send;
  useEffect(() => (isSending ? send?.() : undefined), [send, isSending]);
}
