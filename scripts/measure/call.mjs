// How long somebody waits for the other's face: the way of a call from the press on "join" to the first picture.

import { idOf } from '../../school/base/ids.ts';
import { middle, openDevice, slowDown } from '../browser.mjs';

const RUNS = 5;
const LESSON = `/lessons/${idOf('lesson/running')}`;

/** A camera and a microphone that give something, and are never refused. */
export const MADE_UP_DEVICES = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'];

const press = (page, name) => page.getByRole('button', { name, exact: true }).last().click();

/** Gives the middle time, for a student on a slow phone whose teacher is in the room already. */
export async function measureCall(browser, school) {
  const come = async (person) => {
    const page = await (await openDevice(browser, school, person)).newPage();
    await page.goto(school.origin + LESSON);
    return page;
  };
  const teacher = await come('kacper');
  await press(teacher, 'Otwórz pokój');
  await teacher.getByRole('switch', { name: 'Kamera wył.' }).click();
  await press(teacher, 'Dołącz i prowadź');
  await teacher.getByRole('img', { name: 'Twój obraz' }).waitFor();

  const student = await come('antek');
  await student.waitForLoadState('networkidle');
  await slowDown(student);
  const times = [];
  for (let run = 0; run < RUNS; run++) {
    // The lobby's button, above it, has the same name.
    await press(student, 'Dołącz do lekcji');
    await student.getByText('nauczyciel już w pokoju').waitFor();
    await student.evaluate(watch);
    await press(student, 'Dołącz do lekcji');
    await student.waitForFunction(() => window.seenAfterMs !== undefined);
    times.push(await student.evaluate(() => window.seenAfterMs));
    await press(student, 'Opuść');
    await student.getByRole('alertdialog').getByRole('button', { name: 'Opuść' }).click();
  }
  await teacher.context().close();
  await student.context().close();
  return middle(times);
}

/** Runs in the page. */
function watch() {
  delete window.seenAfterMs;
  let pressedAt;
  addEventListener('pointerdown', (event) => (pressedAt = event.timeStamp), { capture: true, once: true });
  const look = () => {
    const video = document.querySelector('video');
    if (pressedAt === undefined || !video?.getVideoPlaybackQuality().totalVideoFrames) requestAnimationFrame(look);
    else window.seenAfterMs = performance.now() - pressedAt;
  };
  requestAnimationFrame(look);
}
