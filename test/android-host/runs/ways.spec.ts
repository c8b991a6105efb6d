// Where Back, links and notifications lead.

import { idOf } from '../../../school/base/index.ts';
import { courseIds } from '../../../school/courses/courses.ts';
import { expect, test } from '../fixtures.ts';
import type { Phone } from '../phone.ts';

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

/** What leads to another screen, of all that one can press. */
const WAYS =
  /^(?:(?:Zofia Lipka|Kacper Wilczek|Adam Bąk|Ułamki na pizzy, )|Zajęcia |Uczniowie$|Ustawienia powiadomień$|Kalendarz w telefonie$|Napisz$)|jest podsumowanie/;
const NEWS = [message, { type: 'LESSON_REMINDER', lessonId: idOf('lesson/zofia/4') }, { type: 'MESSAGE_RECEIVED' }];
/** `STEPS=300 npm run phone -- ways` walks further. */
const STEPS = Number(process.env.STEPS ?? 30);

const TAB = /^tab “((?:Dziś|Nauka|Lekcje|Prace|Wiadomości|Ty)(?:,.*)?)”( selected)?$/;
/** A day of the calendar is called by the button that leads back to today. */
const TITLE = /^(?:heading “|button “Wróć do dziś”)/;

async function glance(phone: Phone) {
  const lines = (await phone.screen()).split('\n').map((line) => line.trim());
  const tabs = lines.flatMap((line) => {
    const [, name = '', selected] = TAB.exec(line) ?? [];
    return name ? [{ name, selected }] : [];
  });
  const ways = lines.flatMap((line) => /^button “(.+)”$/.exec(line)?.[1] ?? []).filter((name) => WAYS.test(name));
  // Over a sheet nothing else can be pressed.
  const isSheet = lines.includes('ModalHostView');
  // A class can be called like the lesson that it was about: the line below the title tells them apart.
  const title = lines.findIndex((line) => TITLE.test(line));
  return {
    place: title < 0 ? '' : lines.slice(title, title + 2).join(' '),
    tab: tabs.find(({ selected }) => selected)?.name.split(',')[0],
    isDetail: lines.includes('button “Wstecz”'),
    isSheet,
    ways: isSheet ? ways.filter((name) => name === 'Napisz') : ways,
    tabs: isSheet ? [] : tabs.map(({ name }) => name),
  };
}

/** The screen by its title, and where one can go from there, once nothing is on its way any more. */
async function look(phone: Phone) {
  let last = '';
  for (const end = Date.now() + 20_000; Date.now() < end;) {
    await phone.settle();
    const now = await glance(phone);
    if (now.place && !now.place.includes('⠀') && last === JSON.stringify(now)) return now;
    last = JSON.stringify(now);
  }
  throw new Error(`This screen has no title, or never comes to rest:\n\n${await phone.screen()}`);
}

for (const person of ['kacper', 'zofia'] as const)
  test(`wherever ${person} goes, Back leads to what was there before`, async ({ phone, signIn }) => {
    test.setTimeout(30_000 + 2000 * STEPS);
    await signIn(person);
    let seed = 7;
    const oneOf = <T>(list: readonly T[]): T => list[(seed = (seed * 16_807) % 2_147_483_647) % list.length]!;
    /** The details that lie on each tab's list; without a tab, those above all tabs and what shows beneath them. */
    const open = new Map<string | undefined, string[]>();
    const walked: string[] = [];
    for (let step = 0; step < STEPS; step++) {
      const { place, tab, isDetail, isSheet, tabs, ways } = await look(phone);
      const next = oneOf(['back', 'back', 'tab', 'way', 'way', 'way', 'news']);
      const way = next === 'tab' ? tabs : ways;
      const here = open.get(tab) ?? [];
      if (next === 'back') await phone.goBack();
      else if (next === 'news') await phone.tapNotification(oneOf(NEWS));
      else if (way.length > 0) await phone.press(oneOf(way));
      else continue;
      const now = await look(phone);
      walked.push(`${place} ${next} → ${now.place}`);
      const trail = walked.join('\n');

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
  });
