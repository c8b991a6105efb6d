import { refreshAccessToken } from '#/api/client';

/** Pictures that fail together have most likely met an expired token: one new one serves them all. */
const IMAGE_REFRESH_MIN_MS = 30_000;

let running: Promise<void> | null = null;
let endedAt = -Infinity;

/** Renews the rights with which pictures are read, unless that was done a moment ago. Never fails. */
export function renewImageRights(): Promise<void> {
  if (running) return running;
  if (Date.now() - endedAt < IMAGE_REFRESH_MIN_MS) return Promise.resolve();
  const settle = () => {
    endedAt = Date.now();
    running = null;
  };
  running = refreshAccessToken().then(settle, settle);
  return running;
}
