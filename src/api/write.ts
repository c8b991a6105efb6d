import { onlineManager } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { announce } from '#/platform/reading/announce';
import { NETWORK_TEXT, withAdvice } from './error-text';
import { hadNoReply, statusOf } from './problems';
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
  /**
   * Each press counts, also while another write is on its way, as for a switch. The `scope` of what it sends has to keep
   * the presses in order.
   */
  everyPress?: boolean;
};

/** What became of the last write that began or failed. */
type Outcome = { key: string | null; error: string | null; isUnclear: boolean };

/**
 * What stands between a press and every write: the check of the input, the check of the connection, one write at a
 * time, and the one line that says what went wrong.
 */
export function useWriteRunner(offlineText = NETWORK_TEXT) {
  const running = useRef(0);
  const [busy, setBusy] = useState<string | null>(null);
  const [last, setLast] = useState<Outcome>({ key: null, error: null, isUnclear: false });
  const { error } = last;

  const run = async <T>({ key = 'write', check, send, done, failed, everyPress }: Write<T>): Promise<boolean> => {
    if (running.current > 0 && !everyPress) return false;
    const problem = check?.() || (onlineManager.isOnline() ? null : offlineText);
    setLast({ key, error: problem, isUnclear: false });
    // The same words as before change nothing on screen, so nothing else would say them.
    if (problem && problem === error) announce(problem);
    if (problem) return false;
    running.current++;
    setBusy(key);
    const stay = currentStay();
    let result: T;
    try {
      result = await finishing(send());
    } catch (failure) {
      const text = stay.aborted ? null : failed(failure);
      const isUnclear = hadNoReply(failure) || statusOf(failure) >= 500;
      setLast({ key, error: text && withAdvice(text, failure), isUnclear });
      return false;
    } finally {
      if (--running.current === 0) setBusy(null);
    }
    if (stay.aborted) return false;
    // An earlier press of the same control may have failed meanwhile.
    setLast((now) => (now.key === key ? { ...now, error: null } : now));
    done?.(result);
    return true;
  };

  /** The form was left while this was sent, and is open again: nothing else goes out before it has ended. */
  const resume = async (key: string, sent: Promise<unknown>) => {
    running.current++;
    setBusy(key);
    await sent;
    if (--running.current === 0) setBusy(null);
  };

  return {
    run,
    resume,
    busy,
    /** The key of the write that the error is about. */
    last: last.key,
    error,
    /**
     * The error, as long as the control that it belongs to is there. Once it has gone, the screen shows what became of a
     * write without a clear reply; a reason that was given is told all the same.
     */
    errorWhile: (isOffered: boolean) => (last.isUnclear && !isOffered ? null : error),
    clearError: () => setLast((now) => ({ ...now, error: null })),
  };
}
