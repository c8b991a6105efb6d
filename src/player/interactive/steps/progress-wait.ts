/** How long to wait for the word that a student's progress has changed. */
const PROGRESS_FRAME_WAIT_MS = 5000;

type Wait = { frameAt?: number | null; now: number; startedAt: number; windowMs?: number };

/** For a screen that waits for that word. None does yet: each reads the progress again. */
export function progressWaitState({ frameAt, now, startedAt, windowMs = PROGRESS_FRAME_WAIT_MS }: Wait) {
  if (typeof frameAt === 'number') return 'arrived';
  return now - startedAt >= windowMs ? 'timeout' : 'waiting';
}
