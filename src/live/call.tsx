import { createContext, use, useEffect, useState, type ReactNode } from 'react';
import { createStore, useStore } from '../api/store';

type ActiveCall = { liveSessionId: string };
type CallState = {
  call: ActiveCall | null;
  minimized: boolean;
  open: (liveSessionId: string) => void;
  close: () => void;
  minimize: () => void;
  maximize: () => void;
};

const CallContext = createContext<CallState | null>(null);
const callActive = createStore(false);

/** Whether a call is open, known also where no provider is: an update waits for its end. */
export const useCallActive = () => useStore(callActive);

export function CallProvider({ children }: { children: ReactNode }) {
  const [call, setCall] = useState<ActiveCall | null>(null);
  const [minimized, setMinimized] = useState(false);

  useEffect(() => {
    callActive.set(call !== null);
    return () => callActive.set(false);
  }, [call]);

  const state: CallState = {
    call,
    minimized,
    open: (liveSessionId) => {
      setCall((now) => (now?.liveSessionId === liveSessionId ? now : { liveSessionId }));
      setMinimized(false);
    },
    close: () => {
      setCall(null);
      setMinimized(false);
    },
    minimize: () => setMinimized(true),
    maximize: () => setMinimized(false),
  };
  return <CallContext value={state}>{children}</CallContext>;
}

export function useCall(): CallState {
  const state = use(CallContext);
  if (!state) throw new Error('useCall poza CallProvider');
  return state;
}
