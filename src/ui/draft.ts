import { useEffect, useEffectEvent, useState } from 'react';
import { unsent } from '#/api/unsent';
import type { useSheetWrite } from './sheet-write';

type Options = {
  /** It is there again after the phone has ended the app. Never for what others must not read. */
  isStored?: boolean;
  /** Closing the form doesn't end it, so the form needs no question: its `Input` is told by `isKept`. */
  isKept?: boolean;
  /** The key of the write that sends it, where the form has several. */
  sentBy?: string;
};

/** What a form's state has to know of the write that sends it. */
export type FormWrite = Pick<ReturnType<typeof useSheetWrite>, 'isOpen' | 'busy' | 'outcome' | 'resume'>;

const onTheirWay = new Map<string, { key: string; outcome: Promise<boolean> }>();

/**
 * Whoever opens a form again before the reply finds it still being sent, or they would send it twice. `useDraft` sees to
 * it; a form that only has choices calls this by itself.
 */
export function useStillSent(place: string, { isOpen, busy, outcome, resume }: FormWrite, ended?: () => void) {
  useEffect(() => {
    if (busy === null) return;
    const write = { key: busy, outcome: outcome() };
    onTheirWay.set(place, write);
    void write.outcome.then(() => onTheirWay.get(place) === write && onTheirWay.delete(place));
  }, [place, busy, outcome]);

  const opened = useEffectEvent(() => {
    const write = busy === null && onTheirWay.get(place);
    if (write) void resume(write.key, write.outcome).then(ended);
  });
  useEffect(() => {
    if (isOpen) opened();
  }, [isOpen]);
}

/**
 * State for what is typed into a form; `place` names what it is about, such as `cancel/${lesson.id}`. It ends once it is
 * stored by the service or thrown away. Whoever closes the form while it is sent finds it there again if that fails, and
 * so does whoever was led away unasked. What is newer than what was sent stays. The third tells whether closing the form
 * would lose something: what was found there stays.
 */
export function useDraft<T>(place: string, initial: T, write: FormWrite, options: Options = {}) {
  const { isOpen, busy, outcome } = write;
  const { isStored = false, isKept = false, sentBy = busy } = options;
  const [typed, setTyped] = useState(() => unsent.get(place));
  const [found, setFound] = useState(typed);
  const show = () => {
    setTyped(unsent.get(place));
    setFound(unsent.get(place));
  };
  const [wasOpen, setWasOpen] = useState(isOpen);
  if (isOpen !== wasOpen) {
    setWasOpen(isOpen);
    if (isOpen) show();
  }
  const set = (next: T) => {
    setTyped(next);
    unsent.set(place, next, isStored);
  };

  // The device may still be asked for what was left on it.
  const restored = useEffectEvent(show);
  useEffect(() => unsent.onRestored(() => restored()), []);
  useStillSent(place, write, show);

  useEffect(() => {
    if (busy === null || busy !== sentBy) return;
    const sent = unsent.get(place);
    const forget = (isSent: boolean) => isSent && unsent.get(place) === sent && unsent.remove(place);
    void outcome().then(forget);
  }, [place, busy, sentBy, outcome]);

  const closed = useEffectEvent(() => {
    if (!isKept && busy === null && typed !== found) unsent.remove(place);
  });
  useEffect(() => {
    if (!isOpen) closed();
  }, [isOpen]);

  // Until something is typed, it follows what is stored.
  const value = (typed as T | undefined) ?? initial;
  return [value, set, typed !== found] as const;
}
