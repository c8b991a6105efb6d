const BASE_MS = 1000;
const CAP_MS = 30_000;

/** Doubles with each attempt. Half of the wait is random, so that a whole school doesn't come back in one moment. */
export function backoffDelay(attempt: number, random: () => number): number {
  const delay = Math.min(CAP_MS, BASE_MS * 2 ** Math.max(0, attempt));
  return Math.round(delay / 2 + (random() * delay) / 2);
}
