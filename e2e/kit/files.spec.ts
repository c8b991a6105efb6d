// Adding files to homework: the field as forms have it, on the kit page, with a real school behind it.

import { expect, test as base, type Page } from '@playwright/test';
import { courseIds } from '../../school/courses/courses.ts';
import { assignmentId } from '../../school/learning/homework-records.ts';
import { paper } from '../../school/learning/paper.ts';
import { startSchool, type DemoSchool } from '../../school/school.ts';

/**
 * The first type lists what is made for each test, the second what is shared by all tests of a
 * worker. One school therefore serves many tests, while each field gets a page of its own.
 */
const test = base.extend<{ field: Page }, { school: DemoSchool }>({
  school: [
    // oxlint-disable-next-line no-empty-pattern -- the test runner reads from it which fixtures are wanted
    async ({}, provide) => {
      const school = await startSchool({ web: process.env.KIT_BUILD ?? 'dist-kit', controls: true });
      await provide(school);
      // Runs when the worker is done with the school, because provide returns only then.
      school.close();
    },
    { scope: 'worker' },
  ],
  field: async ({ page, school }, provide) => {
    // The school outlives a test, so what the last one set must be cleared first. Checks such as
    // the one for exactly three uploads count on that.
    school.control.reset();
    const { access_token: token } = await school.signIn('zofia');
    const homework = { token, courseId: courseIds.matematyka, assignmentId: assignmentId('promocja') };
    // The script runs before those of the page, so the token and the homework are already in the
    // storage when the field first looks for them. It must be added before the page is opened.
    await page.addInitScript((text) => localStorage.setItem('kit-homework', text), JSON.stringify(homework));
    await page.goto(`${school.origin}/parts?only=files`);
    await provide(page);
  },
});

const UPLOAD = '/submissions/attachments';
const PAPER = { name: 'zeszyt.png', mimeType: 'image/png', buffer: paper() };
const NOTES = { name: 'notatki.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.7') };

/**
 * More than one button may have the same name, and Playwright refuses to press when a locator
 * finds several, hence the first.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).first();
const row = (page: Page, text: string | RegExp) => page.getByRole('listitem').filter({ hasText: text }).first();

async function choose(page: Page, source: string, ...files: { name: string; mimeType: string; buffer: Buffer }[]) {
  // Waiting has to start before the press, or the event could pass unnoticed.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), button(page, source).click()]);
  await chooser.setFiles(files);
}

/** A photo as a phone takes it. */
async function photo(page: Page) {
  // The picture is drawn in the browser, with about 12 million pixels (4032 × 3024). It comes back
  // as base64 text, and the split drops the part before the comma, which isn't picture data.
  const base64 = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 4032, height: 3024 });
    return canvas.toDataURL('image/jpeg').split(',')[1] ?? '';
  });
  return { name: 'IMG_0001.jpeg', mimeType: 'image/jpeg', buffer: Buffer.from(base64, 'base64') };
}

test('a photo is made smaller, sent with its progress, and handed in', async ({ field, school }) => {
  // Holds the reply for a second, so that the progress can be seen.
  school.control.fail({ path: UPLOAD, waitMs: 1000 });
  await choose(field, 'Galeria', await photo(field));
  await expect(field.getByRole('progressbar', { name: /^IMG_0001\.jpg, Wysyłam \d+%$/ })).toBeVisible();
  await expect(row(field, 'IMG_0001.jpg')).toContainText(' KB');
  // The two files differ only in their names, so the ending .sh is what gets one refused. The
  // other must still be added.
  await choose(field, 'Plik', NOTES, { ...NOTES, name: 'skrypt.sh' });
  await expect(field.getByRole('alert').first()).toHaveText('skrypt.sh: ten typ pliku nie jest obsługiwany.');
  // The content %PDF-1.7 has eight characters of one byte each.
  await expect(row(field, 'notatki.pdf')).toContainText('8 B');

  await button(field, 'Oddaj').click();
  await expect(button(field, 'Otwórz IMG_0001.jpg')).toBeVisible();
  await expect(button(field, 'Otwórz notatki.pdf')).toBeVisible();
});

test('a full school, then a reply that is lost: the file can be tried again, and is stored once', async ({
  field,
  school,
}) => {
  // With no room at all, even this small picture is refused. It stays in the list with the reason,
  // and the homework can't be handed in meanwhile.
  school.control.setStorageLimit(0);
  await choose(field, 'Plik', PAPER);
  await expect(row(field, 'Szkoła wykorzystała miejsce na dane.')).toBeVisible();
  await expect(button(field, 'Oddaj')).toBeDisabled();

  school.control.setStorageLimit(1_000_000);
  // The file is stored, but the page never hears of it and has to offer another try.
  school.control.fail({ path: UPLOAD, cut: 'after' });
  await button(field, 'Ponów wysyłanie zeszyt.png').click();
  await expect(row(field, 'Brak połączenia. Spróbuj ponownie.')).toBeVisible();
  await button(field, 'Ponów wysyłanie zeszyt.png').click();
  await expect(button(field, 'Oddaj')).toBeEnabled();

  const keys = (await school.control.requests(UPLOAD, 'POST')).map(({ headers }) => headers['idempotency-key']);
  // Three requests, one key: the refusal, the lost reply and the success. The same key lets the
  // school see that the last try repeats an upload it already has.
  expect([keys.length, new Set(keys).size]).toEqual([3, 1]);
  const used = await field.evaluate(async () => {
    const { token } = JSON.parse(localStorage.getItem('kit-homework') ?? '{}') as { token: string };
    const reply = await fetch('/api/v1/tenant/storage', { headers: { Authorization: `Bearer ${token}` } });
    return ((await reply.json()) as { usedBytes: number }).usedBytes;
  });
  // Stored twice, the picture would take up double its length.
  expect(used).toBe(PAPER.buffer.length);
});

test('a file is asked for once, however often it is opened', async ({ field, school }) => {
  await choose(field, 'Plik', NOTES);
  await button(field, 'Oddaj').click();
  const open = button(field, 'Otwórz notatki.pdf');
  for (const _ of ['first', 'again']) {
    const [download] = await Promise.all([field.waitForEvent('download'), open.click()]);
    expect(download.suggestedFilename()).toBe('notatki.pdf');
  }
  // Counts only requests that fetch an attached file. Both rounds end in a download, so the second
  // must use what the first one brought.
  const asked = (await school.control.requests()).filter(
    ({ method, path }) => method === 'GET' && /^\/submissions\/.+\/attachments\//.test(path),
  );
  expect(asked).toHaveLength(1);
});

test('a voice is recorded, heard and sent', async ({ field, school }) => {
  await button(field, 'Nagranie').click();
  await button(field, 'Nagrywaj').click();
  // Waits for the first full second, so the recording can't end with a length of 0:00, which the
  // check of the row would not accept.
  await expect(field.getByRole('timer', { name: /^Nagrywanie, 0:0[1-9]$/ })).toBeVisible();
  await button(field, 'Zakończ nagranie').click();
  await button(field, 'Odsłuchaj').click();
  await button(field, 'Dodaj').click();
  await expect(row(field, /nagranie-\d{8}-\d{4}\.m4a/)).toContainText(/0:0[1-9]\s· .*B/);
  expect((await school.control.requests(UPLOAD)).at(-1)?.body).toMatchObject({ file: { type: 'audio/mp4' } });
});

test('a browser that records nothing a phone can play offers no recording', async ({ page, school }) => {
  // Must happen before the page loads, since it may look for the recorder as early as its start.
  await page.addInitScript(() => Reflect.deleteProperty(globalThis, 'MediaRecorder'));
  await page.goto(`${school.origin}/parts?only=files`);
  // Comes first because a button that isn't drawn yet also counts as hidden. Once Galeria is
  // there, the missing Nagranie means something.
  await expect(button(page, 'Galeria')).toBeVisible();
  await expect(button(page, 'Nagranie')).toBeHidden();
});
