import { onlineManager } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { NETWORK_TEXT, withAdvice } from './error-text';
import { currentStay, finishing } from './stay';

export type Write<T> = {
  /** Names the control that shows busy, where a form has several. */
  key?: string;
  /** What is wrong with the input, as a sentence for the user; nothing sends the write. */
  check?: () => string | null | undefined;
  send: () => Promise<T>;
  done?: (result: T) => void;
  /** The sentence for a failure; null when the caller shows it in its own way. */
  failed: (failure: unknown) => string | null;
};

let saves = 0;

/** Whether a form is being saved right now: what it holds may be stored already, whatever happens next. */
export const isSaving = () => saves > 0;

/**
 * What stands between a press and every write: the check of the input, the check of the connection, one write at a
 * time, and the one line that says what went wrong.
 */
export function useWriteRunner(offlineText = NETWORK_TEXT) {
  const running = useRef(false);
  const [busy, setBusy] = useState<string | null>(null);
  const [last, setLast] = useState<string | null>(null);
  const [error, setError] = useState<string | null>(null);

  const run = async <T>({ key = 'write', check, send, done, failed }: Write<T>): Promise<boolean> => {
    if (running.current) return false;
    setLast(key);
    const problem = check?.() || (onlineManager.isOnline() ? null : offlineText);
    setError(problem);
    if (problem) return false;
    running.current = true;
    saves++;
    setBusy(key);
    const stay = currentStay();
    let result: T;
    try {
      result = await finishing(send());
    } catch (failure) {
      const text = stay.aborted ? null : failed(failure);
      if (text) setError(withAdvice(text, failure));
      return false;
    } finally {
      running.current = false;
      saves--;
      setBusy(null);
    }
    if (stay.aborted) return false;
    done?.(result);
    return true;
  };

  // `last` is the key of the write that the error is about.
  return { run, busy, last, error, clearError: () => setError(null) };
}
