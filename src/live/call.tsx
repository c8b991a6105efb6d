import { createContext, use, useEffect, useState, type ReactNode } from 'react';
import { createStore, useStore } from '#/api/store';

type ActiveCall = { liveSessionId: string };
type CallState = {
  call: ActiveCall | null;
  minimized: boolean;
  open: (liveSessionId: string) => void;
  /** Closes the call of this session. One that has taken its place stays. */
  close: (liveSessionId: string) => void;
  minimize: () => void;
  maximize: () => void;
};

const CallContext = createContext<CallState | null>(null);
const NO_CALL = { call: null, minimized: false };
const callActive = createStore(false);

/** Whether a call is open, known also where no provider is: an update waits for its end. */
export const useCallActive = () => useStore(callActive);

export function CallProvider({ children }: { children: ReactNode }) {
  const [{ call, minimized }, setState] = useState<Pick<CallState, 'call' | 'minimized'>>(NO_CALL);

  useEffect(() => {
    callActive.set(call !== null);
    return () => callActive.set(false);
  }, [call]);

  const state: CallState = {
    call,
    minimized,
    open: (liveSessionId) =>
      setState((now) => ({
        call: now.call?.liveSessionId === liveSessionId ? now.call : { liveSessionId },
        minimized: false,
      })),
    close: (liveSessionId) => setState((now) => (now.call?.liveSessionId === liveSessionId ? NO_CALL : now)),
    minimize: () => setState((now) => ({ ...now, minimized: true })),
    maximize: () => setState((now) => ({ ...now, minimized: false })),
  };
  return <CallContext value={state}>{children}</CallContext>;
}

export function useCall(): CallState {
  const state = use(CallContext);
  if (!state) throw new Error('useCall poza CallProvider');
  return state;
}
