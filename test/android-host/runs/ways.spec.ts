// Where Back, links and notifications lead.

import { idOf } from '../../../school/base/index.ts';
import { courseIds } from '../../../school/courses/courses.ts';
import { expect, test } from '../fixtures.ts';
import type { Phone } from '../phone.ts';

const soon = (ms: number) => new Promise((next) => setTimeout(next, ms));
const message = { type: 'MESSAGE_RECEIVED', conversationId: idOf('conversation/kacper-zofia') };

test('a work waits half graded while its teacher writes to somebody', async ({ phone, signIn }) => {
  await signIn('kacper');
  await phone.press('Prace, …');
  await phone.press('Adam Bąk. …');
  await phone.type('Komentarz', 'Dobrze, ale');
  await phone.press('Ty');
  await phone.press('Uczniowie');
  await phone.press('Adam Bąk…');
  await phone.press('Napisz');
  await phone.sees('Treść wiadomości');
  expect(await phone.countAll('Ty')).toBe(1);

  await phone.goBack();
  await phone.sees('Napisz');
  await phone.goBack();
  await phone.goBack();
  await phone.press('Prace, …');
  await phone.press('Wstecz');
  await phone.sees('Odrzucić zmiany?');
});

test('a review waits beneath the message that a notification opens', async ({ phone, signIn }) => {
  await signIn('zofia');
  await phone.openLink(`pelvan2://practice/new?course=${courseIds.python}&kind=REVIEW`);
  await phone.press('Nie wiem');
  await phone.tapNotification(message);
  await phone.sees('Treść wiadomości');
  await phone.goBack();
  await phone.sees('Dalej');

  // A tab's own page lies beneath the review, which asks before it goes, also from under another screen.
  await phone.tapNotification(message);
  await phone.sees('Treść wiadomości');
  await phone.tapNotification({ type: 'MESSAGE_RECEIVED' });
  await phone.press('Zakończ');
  await phone.press('Gotowe');
  await phone.sees('Nowa rozmowa');
  expect(await phone.countAll('Ty')).toBe(1);
});

test('a lesson is still there after the message that a notification opens', async ({ phone, signIn }) => {
  await signIn('kacper');
  await phone.openLink(`pelvan2://lessons/${idOf('lesson/zofia/4')}`);
  await phone.sees('Prowadzi');
  await phone.tapNotification(message);
  await phone.sees('Treść wiadomości');
  await phone.press('Lekcje');
  await phone.sees('Prowadzi');
});

test('a notification asks before it takes away what was typed about a lesson', async ({ phone, signIn }) => {
  await signIn('kacper');
  for (const [field, ...way] of [
    ['Temat lekcji', 'Zmień'],
    ['Notatka dla ucznia (opcjonalnie)', 'Więcej', 'Odwołaj lekcję…'],
  ] as const) {
    await phone.openLink(`pelvan2://lessons/${idOf('lesson/zofia/8')}`);
    for (const step of way) await phone.press(step);
    await phone.type(field, 'Ułamki');
    await phone.settle();
    await phone.tapNotification({ type: 'MESSAGE_RECEIVED' });
    await phone.sees('Odrzucić zmiany?');
    await phone.press('Zostań');
    await phone.sees(field);
    await phone.tapNotification({ type: 'MESSAGE_RECEIVED' });
    await phone.press('Odrzuć');
    await phone.sees('Nowa rozmowa');
  }
});

test('late replies lead nobody away from what they have gone on to', async ({ phone, school, signIn }) => {
  await signIn('kacper');
  const lesson = `lessons/${idOf('lesson/zofia/7')}`;
  await phone.openLink(`pelvan2://${lesson}`);
  await phone.press('Zmień');
  await phone.type('Temat lekcji', 'Pierwiastki');
  const topic = `/${lesson}/topic`;
  school.control.fail({ path: topic, waitMs: 1500 });
  await phone.press('Napisz');
  await expect.poll(async () => (await school.control.requests(topic)).length).toBe(1);
  await phone.tapNotification({ ...message, conversationId: idOf('conversation/kacper-antek') });
  await soon(2000);
  await phone.sees('Antoni Mazurek. Kursant');
});

test('a file that comes late opens only for those who still wait for it', async ({ phone, school, signIn }) => {
  await signIn('zofia');
  const opened = async () => (await phone.diary()).filter((line) => line.endsWith('pizza-karta-pracy.txt')).length;
  await phone.openLink(`pelvan2://learn/lesson/${idOf('curriculum/ulamki')}`);
  school.control.fail({ path: '/courses/*/assets/*/content', waitMs: 1500 });
  await phone.press('Karta pracy: …');
  await phone.tapNotification(message);
  await soon(2000);
  expect(await opened()).toBe(0);
  await phone.goBack();
  await phone.press('Karta pracy: …');
  await expect.poll(opened).toBe(1);
});

test('Back leads from a screen that started the app to the tabs', async ({ phone, signIn }) => {
  await signIn('zofia');
  await phone.restart(`pelvan2://practice/new?course=${courseIds.python}&kind=REVIEW`);
  await phone.press('Nie wiem');
  await phone.sees('Dalej');
  await phone.goBack();
  await phone.press('Zakończ');
  await phone.sees('Gotowe');
  await phone.goBack();
  await phone.press('Ty');

  await phone.restart(`pelvan2://learn/lesson/${idOf('curriculum/ulamki')}`);
  await phone.press('Z zajęć…');
  await phone.goBack();
  await phone.press('Ty');
});

test('staff whom a link has led to a student’s lesson get to the tabs by Back', async ({ phone, signIn }) => {
  await signIn('kacper');
  await phone.restart(`pelvan2://learn/lesson/${idOf('curriculum/ulamki')}`);
  await phone.sees('Nauka jest dla kursantów');
  await phone.goBack();
  await phone.press('Ty');
});

/** What leads to another screen, of all that one can press. */
const WAYS =
  /^(?:(?:Zofia Lipka|Kacper Wilczek|Adam Bąk|Ułamki na pizzy, )|Zajęcia |Uczniowie$|Ustawienia powiadomień$|Kalendarz w telefonie$|Napisz$|Powiadomienia$)|jest podsumowanie/;
const [past, coming] = [idOf('lesson/zofia/4'), idOf('lesson/zofia/7')];
/** What comes from outside: notifications, and what widgets and links open. */
const NEWS: ((phone: Phone) => Promise<unknown>)[] = [
  ...[message, { type: 'LESSON_REMINDER', lessonId: coming }, { type: 'MESSAGE_RECEIVED' }].map(
    (data) => (phone: Phone) => phone.tapNotification(data),
  ),
  ...['', 'notifications', 'lessons?inbox=1', 'messages', `lessons/${past}`, `lessons/${coming}`].map(
    (path) => (phone: Phone) => phone.openLink(`pelvan2://${path}`),
  ),
];
/** Where each fills in a form that is lost with its sheet. */
const FORMS = {
  kacper: ['Zmień', 'Temat lekcji'],
  zofia: ['Odwołaj lekcję', 'Wiadomość do nauczyciela'],
} as const;
/** `STEPS=300 npm run phone -- ways` walks further. */
const STEPS = Number(process.env.STEPS ?? 30);

const TAB = /^tab “((?:Dziś|Nauka|Lekcje|Prace|Wiadomości|Ty)(?:,.*)?)”( selected)?$/;
/** A day of the calendar is called by the button that leads back to today. */
const TITLE = /^(?:heading “|button “Wróć do dziś”)/;
/** The yes to each question about leaving. */
const YES = /^system: “(Odrzuć|Zakończ|Opuść)”$/;

async function glance(phone: Phone) {
  const lines = (await phone.screen()).split('\n').map((line) => line.trim());
  const tabs = lines.flatMap((line) => {
    const [, name = '', selected] = TAB.exec(line) ?? [];
    return name ? [{ name, selected }] : [];
  });
  const chosen = tabs.find(({ selected }) => selected)?.name.split(',')[0];
  // They have no tab of their own, but its place.
  const isNotifications = tabs.length > 0 && !chosen;
  const find = (pattern: RegExp) => lines.flatMap((line) => pattern.exec(line)?.[1] ?? []);
  const ways = find(/^button “(.+)”$/).filter((name) => WAYS.test(name));
  // Over a sheet nothing else can be pressed.
  const isSheet = lines.includes('ModalHostView');
  // A class can be called like the lesson that it was about: the line below the title tells them apart.
  const title = lines.findIndex((line) => TITLE.test(line));
  return {
    place: title < 0 ? '' : lines.slice(title, title + 2).join(' '),
    tab: isNotifications ? 'Powiadomienia' : chosen,
    isDetail: lines.includes('button “Wstecz”') && !isNotifications,
    isSheet,
    question: find(YES)[0],
    ways: isSheet ? ways.filter((name) => name === 'Napisz') : ways,
    tabs: isSheet ? [] : tabs.map(({ name }) => name),
  };
}

/**
 * The screen by its title, and where one can go from there, once nothing is on its way any more. Whoever is asked
 * whether to leave says yes.
 */
async function look(phone: Phone) {
  let last = '';
  for (const end = Date.now() + 20_000; Date.now() < end;) {
    await phone.settle();
    const now = await glance(phone);
    if (now.question) await phone.press(now.question);
    else if (now.place && !now.place.includes('⠀') && last === JSON.stringify(now)) return now;
    last = JSON.stringify(now);
  }
  throw new Error(`This screen has no title, or never comes to rest:\n\n${await phone.screen()}`);
}

async function fillIn(phone: Phone, person: keyof typeof FORMS) {
  const [button, field] = FORMS[person];
  if ((await phone.countAll(field)) === 0) await phone.press(button);
  await phone.type(field, 'Pierwiastki');
}

for (const person of ['kacper', 'zofia'] as const)
  test(`wherever ${person} goes, Back leads to what was there before, and out of the app`, async ({
    phone,
    signIn,
  }) => {
    test.setTimeout(60_000 + 2000 * STEPS);
    await signIn(person);
    await phone.restart('pelvan2://notifications');
    let seed = 7;
    const oneOf = <T>(list: readonly T[]): T => list[(seed = (seed * 16_807) % 2_147_483_647) % list.length]!;
    /** The details that lie on each tab's list; without a tab, those above all tabs and what shows beneath them. */
    const open = new Map<string | undefined, string[]>();
    const walked: string[] = [];
    for (let step = 0; step < STEPS; step++) {
      const { place, tab, isDetail, isSheet, tabs, ways } = await look(phone);
      const next = oneOf(['back', 'back', 'tab', 'way', 'way', 'way', 'news', 'news', 'form']);
      const way = next === 'tab' ? tabs : ways;
      const here = open.get(tab) ?? [];
      if (next === 'back') await phone.goBack();
      else if (next === 'news') await oneOf(NEWS)(phone);
      else if (next === 'form') await phone.openLink(`pelvan2://lessons/${coming}`);
      else if (way.length > 0) await phone.press(oneOf(way));
      else continue;
      const now = await look(phone);
      // Back closes the form, and then leads on from its lesson.
      if (next === 'form') await fillIn(phone, person);
      walked.push(`${place} ${next} → ${now.place}`);
      const trail = walked.join('\n');
      // Only the sheet was closed.
      if (next === 'back' && isSheet && now.place === place) continue;
      if (next === 'back' && !isDetail && !isSheet) {
        expect([now.tab, now.isDetail, await phone.isInSight()], trail).toEqual(['Dziś', false, tab !== 'Dziś']);
        await phone.show(true);
      }

      // Whoever writes to somebody from a lesson's sheet closes it.
      if (next === 'back' || (next === 'way' && isSheet)) here.pop();
      if (next === 'back' && isDetail) {
        const before = here.at(-1);
        if (before) expect(now.place, trail).toBe(before);
        else expect([now.tab, now.isDetail], trail).toEqual([tab, false]);
      }
      if (now.tab) open.delete(undefined);
      if (next !== 'back') {
        const there = open.get(now.tab) ?? (now.tab ? [] : [place]);
        const others = there.filter((one) => one !== now.place);
        open.set(now.tab, now.isDetail ? [...others, now.place] : []);
      }
      expect(await phone.countAll('Ty'), trail).toBe(1);
    }

    for (let presses = 0; presses < STEPS && (await phone.isInSight()); presses++) {
      await phone.goBack();
      await look(phone);
    }
    expect(await phone.isInSight(), walked.join('\n')).toBe(false);
  });
