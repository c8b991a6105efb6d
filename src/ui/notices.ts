// The one short message at the top of the window. A new one replaces the old.

import { currentStay } from '#/api/stay';
import { createStore } from '#/api/store';
import { announce } from '#/platform/reading/announce';
import { haptic } from '#/platform/touch/haptics';
import { sentences } from './text/sentences';

type Notice = { id: number; title: string; body?: string; tone: 'success' | 'info' | 'error' };
export type NoticeInput = { title: string; body?: string; tone?: Notice['tone'] };
type Timers = { set: (callback: () => void, ms: number) => unknown; clear: (handle: unknown) => void };

const NOTICE_MS = 5000;

const systemTimers: Timers = {
  set: (callback, ms) => setTimeout(callback, ms),
  clear: (handle) => clearTimeout(handle as ReturnType<typeof setTimeout>),
};

export function createNoticeStore(timers = systemTimers) {
  const current = createStore<Notice | null>(null);
  let expiry: unknown = null;
  let lastId = 0;
  let durationScale = 1;
  let isInView = true;
  let left = 0;
  let since = 0;

  const stopExpiry = () => {
    if (expiry !== null) timers.clear(expiry);
    expiry = null;
  };

  /** Closes what shows, or only the notice of that id: a late timer or tap leaves a newer one alone. */
  const dismiss = (id?: number) => {
    const notice = current.get();
    if (!notice || (id !== undefined && notice.id !== id)) return;
    stopExpiry();
    current.set(null);
  };

  const startExpiry = () => {
    const notice = current.get();
    if (!notice || !isInView) return;
    since = Date.now();
    expiry = timers.set(() => dismiss(notice.id), left);
  };

  return {
    get: current.get,
    subscribe: current.subscribe,
    dismiss,
    show({ title, body, tone = 'success' }: NoticeInput, ms = NOTICE_MS): Notice {
      stopExpiry();
      const notice: Notice = { id: ++lastId, title, ...(body !== undefined && { body }), tone };
      left = ms * durationScale;
      current.set(notice);
      startExpiry();
      return notice;
    },
    /** The time of a notice runs only while the app is in view: what came behind another one is there on the return. */
    setInView(next: boolean) {
      if (next === isInView) return;
      isInView = next;
      if (next) return startExpiry();
      left -= Date.now() - since;
      stopExpiry();
    },
    /** How much longer notices stay than usual, for people who have them read out. */
    setDurationScale(scale: number) {
      durationScale = scale > 0 ? scale : 1;
    },
  };
}

export const notices = createNoticeStore();

/** Says that something was done, or that it failed, for as long as the person who did it is there. */
export function showNotice(input: NoticeInput, ms?: number): Notice | null {
  const stay = currentStay();
  if (stay.aborted) return null;
  const notice = notices.show(input, ms);
  stay.addEventListener('abort', () => notices.dismiss(notice.id));
  return notice;
}

/** The notice in one sentence, for those who have it read out. */
export const spoken = ({ title, body }: NoticeInput) => sentences(title, body);

/** Has a notice heard and felt. It is enough where the screen itself shows what was done. */
export function tellNotice(input: NoticeInput) {
  announce(spoken(input));
  const { tone = 'success' } = input;
  if (tone === 'info') haptic.light();
  else haptic[tone]();
}
