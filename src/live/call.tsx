import { createContext, use, useEffect, useState, type ReactNode } from 'react';
import { createStore, useStore } from '#/api/store';

type ActiveCall = { liveSessionId: string };
type CallState = {
  call: ActiveCall | null;
  minimized: boolean;
  /** The open call is about to end, and this follows. */
  next: (() => void) | null;
  open: (liveSessionId: string) => void;
  /** Ends a teacher's open call, which shows the form at its end. Once that is closed, `next` is called. */
  leaveFor: (next: () => void) => void;
  /** Closes the call of this session, but not another one that has replaced it. */
  close: (liveSessionId: string) => void;
  minimize: () => void;
  maximize: () => void;
};

const CallContext = createContext<CallState | null>(null);
const NO_CALL = { call: null, minimized: false, next: null };
const openCall = createStore<(ActiveCall & Pick<CallState, 'minimize'>) | null>(null);

/** Whether a call is open. Works outside the provider too: app updates wait for the end of a call. */
export const useCallActive = () => useStore(openCall) !== null;

/** The lesson whose call is open now, also for whoever has waited since the last draw. */
export const openCallId = () => openCall.get()?.liveSessionId;

/** Uncovers the app for a screen that opens by itself, such as that of a notification. */
export const minimizeCall = () => openCall.get()?.minimize();

const warning = createStore<string | undefined>(undefined);

/** The warning to show before anything that would end the call, such as leaving the school. */
export const callWarning = warning.get;

/** Sets the warning while a part of the call is shown: it says what would be lost. */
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
    openCall.set(call && { ...call, minimize: () => setState((now) => ({ ...now, minimized: true })) });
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
