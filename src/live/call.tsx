import { createContext, use, useEffect, useState, type ReactNode } from 'react';
import { createStore, useStore } from '#/api/store';

type ActiveCall = { liveSessionId: string };
type CallState = {
  call: ActiveCall | null;
  minimized: boolean;
  /** The open call is to end, and this comes after it. */
  next: (() => void) | null;
  open: (liveSessionId: string) => void;
  /** Ends the open call as its teacher does: with the form at its end. Once that is closed, `next` follows. */
  leaveFor: (next: () => void) => void;
  /** Closes the call of this session. One that has taken its place stays. */
  close: (liveSessionId: string) => void;
  minimize: () => void;
  maximize: () => void;
};

const CallContext = createContext<CallState | null>(null);
const NO_CALL = { call: null, minimized: false, next: null };
const openCall = createStore<Pick<CallState, 'minimize'> | null>(null);

/** Whether a call is open, known also where no provider is: an update waits for its end. */
export const useCallActive = () => useStore(openCall) !== null;

/** Makes room for what opens in the app by itself, such as the screen of a notification: a call fills the window. */
export const minimizeCall = () => openCall.get()?.minimize();

const warning = createStore<string | undefined>(undefined);

/** What a question says before a person leaves a school during a lesson, or anything else that would end the call. */
export const callWarning = warning.get;

/** For the parts of a call: what would be lost if it ended now. */
export function useCallWarning(text: string | undefined) {
  useEffect(() => {
    warning.set(text);
    return () => warning.set(undefined);
  }, [text]);
}

export function CallProvider({ children }: { children: ReactNode }) {
  const [state, setState] = useState<Pick<CallState, 'call' | 'minimized' | 'next'>>(NO_CALL);
  const { call, next } = state;

  useEffect(() => {
    openCall.set(call && { minimize: () => setState((now) => ({ ...now, minimized: true })) });
    return () => openCall.set(null);
  }, [call]);

  const calls: CallState = {
    ...state,
    open: (liveSessionId) =>
      setState((now) =>
        now.call?.liveSessionId === liveSessionId
          ? { ...now, minimized: false }
          : { ...NO_CALL, call: { liveSessionId } },
      ),
    leaveFor: (following) => setState((now) => ({ ...now, minimized: false, next: following })),
    close: (liveSessionId) => {
      setState((now) => (now.call?.liveSessionId === liveSessionId ? NO_CALL : now));
      if (call?.liveSessionId === liveSessionId) next?.();
    },
    minimize: () => setState((now) => ({ ...now, minimized: true })),
    maximize: () => setState((now) => ({ ...now, minimized: false })),
  };
  return <CallContext value={calls}>{children}</CallContext>;
}

export function useCall(): CallState {
  const state = use(CallContext);
  if (!state) throw new Error('useCall poza CallProvider');
  return state;
}
