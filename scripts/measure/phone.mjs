// How Android bundles start, from the first line to the first words, in Node's engine.

import { startPhone } from '../../test/android-host/phone.ts';
import { middle } from '../browser.mjs';

const RUNS = 15;

/** In processor time: the made-up phone looks at its screen only now and then, and the machine has other work too. */
async function timeStart({ build, text }) {
  const before = process.cpuUsage();
  const phone = await startPhone({ build, now: new Date() });
  await phone.sees(text);
  const { user, system } = process.cpuUsage(before);
  phone.close();
  return (user + system) / 1000;
}

/** Gives the middle time of each app, which shows its text first. They take turns, so that all meet the same machine. */
export async function measurePhones(apps) {
  const times = apps.map(() => []);
  for (let run = 0; run <= RUNS; run++) {
    for (const [index, app] of apps.entries()) {
      const time = await timeStart(app);
      // The first run also makes the stand-ins for what is native.
      if (run > 0) times[index].push(time);
    }
  }
  return times.map(middle);
}
