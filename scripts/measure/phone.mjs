// How the Android bundle starts, beside that of a blank app: from its first line to its first words, in Node's engine.

import { startPhone } from '../../test/android-host/phone.ts';
import { middle } from '../browser.mjs';

const RUNS = 15;

/** Gives the middle time of an app that shows this text first. */
export async function measurePhone(build, text) {
  const times = [];
  for (let run = 0; run <= RUNS; run++) {
    const began = performance.now();
    const phone = await startPhone({ build, now: new Date() });
    await phone.sees(text);
    // The first run also makes the stand-ins for what is native.
    if (run > 0) times.push(performance.now() - began);
    phone.close();
  }
  return middle(times);
}
