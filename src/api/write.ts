import { onlineManager } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { NETWORK_TEXT, withAdvice } from './error-text';
import { StoredBefore } from './kept-key';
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
  /** Nothing was sent: the write before, whose reply was lost, turned out to be stored. The form stays as it is. */
  storedBefore?: (stored: StoredBefore) => void;
};

/**
 * What stands between a press and every write: the check of the input, the check of the connection, one write at a
 * time, and the one line that says what went wrong.
 */
export function useWriteRunner(offlineText = NETWORK_TEXT) {
  const running = useRef(false);
  const [busy, setBusy] = useState<string | null>(null);
  const [last, setLast] = useState<string | null>(null);
  const [error, setError] = useState<string | null>(null);

  const run = async <T>({ key = 'write', check, send, done, failed, storedBefore }: Write<T>): Promise<boolean> => {
    if (running.current) return false;
    setLast(key);
    const problem = check?.() || (onlineManager.isOnline() ? null : offlineText);
    setError(problem);
    if (problem) return false;
    running.current = true;
    setBusy(key);
    const stay = currentStay();
    let result: T;
    try {
      result = await finishing(send());
    } catch (failure) {
      if (failure instanceof StoredBefore) {
        if (!stay.aborted) storedBefore?.(failure);
        return false;
      }
      const text = stay.aborted ? null : failed(failure);
      if (text) setError(withAdvice(text, failure));
      return false;
    } finally {
      running.current = false;
      setBusy(null);
    }
    if (stay.aborted) return false;
    done?.(result);
    return true;
  };

  /** The form was left while this was sent, and is open again: nothing else goes out before it has ended. */
  const resume = async (key: string, sent: Promise<unknown>) => {
    running.current = true;
    setBusy(key);
    await sent;
    running.current = false;
    setBusy(null);
  };

  // `last` is the key of the write that the error is about.
  return { run, resume, busy, last, error, clearError: () => setError(null) };
}
