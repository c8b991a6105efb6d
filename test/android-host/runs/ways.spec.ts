// Where Back, links and notifications lead.
import { idOf } from '../../../school/base/index.ts';
import { courseIds } from '../../../school/people/directory.ts';
import { expect, test } from '../fixtures.ts';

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
