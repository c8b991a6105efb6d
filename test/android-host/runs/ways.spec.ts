// Where Back, links and notifications lead.
import { idOf } from '../../../school/base/index.ts';
import { courseIds } from '../../../school/people/directory.ts';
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

  // A tab's own page lies beneath the review, which asks before it goes.
  await phone.tapNotification({ type: 'MESSAGE_RECEIVED' });
  await phone.press('Zakończ');
  await phone.press('Gotowe');
  await phone.sees('Nowa rozmowa');
  expect(await phone.countAll('Ty')).toBe(1);
});

/** What leads to another screen, of all that one can press. */
const WAYS =
  /^(?:(?:Zofia Lipka|Kacper Wilczek|Adam Bąk|Ułamki na pizzy, )|Zajęcia |Uczniowie$|Ustawienia powiadomień$|Kalendarz w telefonie$|Napisz$)|jest podsumowanie/;
const NEWS = [message, { type: 'LESSON_REMINDER', lessonId: idOf('lesson/zofia/4') }, { type: 'MESSAGE_RECEIVED' }];
/** `STEPS=300 npm run phone -- ways` walks further. */
const STEPS = Number(process.env.STEPS ?? 30);

async function glance(phone: Phone) {
  const lines = (await phone.screen()).split('\n').map((line) => line.trim());
  const named = (role: string) => lines.flatMap((line) => new RegExp(`^${role} “(.+)”$`).exec(line)?.[1] ?? []);
  const tabs = named('tab').filter((name) => /^(?:Dziś|Nauka|Lekcje|Prace|Wiadomości|Ty)(?:,|$)/.test(name));
  const ways = named('button').filter((name) => WAYS.test(name));
  // Over a sheet nothing else can be pressed.
  const isSheet = lines.includes('ModalHostView');
  // A class can be called like the lesson that it was about: the line below the title tells them apart.
  const title = lines.findIndex((line) => line.startsWith('heading “'));
  return {
    place: title < 0 ? '' : lines.slice(title, title + 2).join(' '),
    isInTabs: tabs.length > 0,
    ways: isSheet ? ways.filter((name) => name === 'Napisz') : ways,
    tabs: isSheet ? [] : tabs,
  };
}

/** The screen by its title, and where one can go from there, once nothing is on its way any more. */
async function look(phone: Phone) {
  for (let last = ''; ;) {
    await phone.settle();
    const now = await glance(phone);
    if (now.place && !now.place.includes('⠀') && last === JSON.stringify(now)) return now;
    last = JSON.stringify(now);
  }
}

for (const person of ['kacper', 'zofia'] as const)
  test(`wherever ${person} goes, Back leads to what was there before`, async ({ phone, signIn }) => {
    test.setTimeout(30_000 + 2000 * STEPS);
    await signIn(person);
    let seed = 7;
    const oneOf = <T>(list: readonly T[]): T => list[(seed = (seed * 16_807) % 2_147_483_647) % list.length]!;
    /** What lies beneath the screen on top, down to the tabs. */
    let covered: string[] = [];
    const walked: string[] = [];
    for (let step = 0; step < STEPS; step++) {
      const { place, tabs, ways } = await look(phone);
      const next = oneOf(['back', 'back', 'tab', 'way', 'way', 'way', 'news']);
      if (next === 'back') {
        walked.push(`${place} ←`);
        await phone.goBack();
        const before = covered.pop();
        if (before) await expect.poll(async () => (await look(phone)).place, walked.join('\n')).toBe(before);
      } else {
        const way = next === 'tab' ? tabs : ways;
        if (next === 'news') await phone.tapNotification(oneOf(NEWS));
        else if (way.length > 0) await phone.press(oneOf(way));
        else continue;
        const now = await look(phone);
        walked.push(`${place} → ${now.place}`);
        if (now.isInTabs) covered = [];
        else if (now.place !== place) covered.push(place);
      }
      expect(await phone.countAll('Ty'), walked.join('\n')).toBe(1);
    }
  });
