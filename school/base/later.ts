import { onReset } from './state.ts';

let timers: NodeJS.Timeout[] = [];
onReset(() => {
  timers.forEach(clearTimeout);
  timers = [];
});

/** Runs something after a while, unless the school starts afresh before. */
export const later = (ms: number, run: () => void) => void timers.push(setTimeout(run, ms).unref());
