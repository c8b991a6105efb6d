import { courseIds } from '../../../school/courses/courses.ts';
import { expect, test } from '../fixtures.ts';

test.beforeEach(async ({ phone, signIn }) => {
  await signIn('zofia');
  await phone.openLink(`pelvan2://practice/new?course=${courseIds.python}&kind=REVIEW`);
  await phone.sees('Nie wiem');
});

test('Back asks before it ends a review, and leaves the summary', async ({ phone, school }) => {
  await phone.press('Nie wiem');
  // The second tap of a double tap is not for the button that has come to its place.
  await phone.press('Dalej', { afterMs: 200 });
  await phone.press('Dalej');
  await phone.sees('2 z 3');
  await phone.goBack();
  await phone.sees('Zakończyć sesję?');
  await phone.goBack();
  await phone.seesNoMore('Zakończyć sesję?');
  await phone.goBack();
  await phone.press('Zakończ');
  await phone.sees('Trudna sesja.');
  await phone.goBack();
  await phone.seesNoMore('Trudna sesja.');
  const answers = (await school.control.requests()).filter(({ path }) => path.endsWith('/answers'));
  expect(answers).toHaveLength(1);
});

test('a review goes on where it was when the connection is lost and comes back', async ({ phone }) => {
  await phone.press('==');
  await phone.connect(false);
  await phone.sees('Jesteś offline.…');
  await phone.connect(true);
  await phone.seesNoMore('Jesteś offline.…');
  await phone.press('else');
  await phone.press('Sprawdź');
  await phone.sees('Świetnie!');
});

test('what a press has done is heard, once, and the text around the gaps as a whole', async ({ phone }) => {
  await phone.sees('if miska luka 1 "pusta":');
  for (const name of ['=', 'Luka 1: =', '==', '=', 'Sprawdź', 'Dalej', 'else:']) await phone.press(name);
  expect(await phone.heard()).toEqual([
    'Pytanie 1 z 2',
    'Luka 1: =',
    'Luka 1, pusta',
    'Luka 1: ==',
    'Luka 2: =',
    'Nie tym razem. Poprawna odpowiedź: == · else',
    'Pytanie 2 z 3',
    'Twoja kolejność: else:',
  ]);
});

test('each time that a review can’t be finished, only that is heard', async ({ phone, school }) => {
  await phone.press('Nie wiem');
  await phone.sees('Nie tym razem.');
  school.control.fail({ path: '/practice/sessions/*/finish', status: 500, times: 2 });
  await phone.goBack();
  await phone.press('Zakończ');
  await phone.press('Spróbuj ponownie');
  await phone.sees('Liczę wynik…');
  await phone.sees('Spróbuj ponownie');
  expect(await phone.heard()).toEqual([
    'Pytanie 1 z 2',
    'Nie tym razem. Poprawna odpowiedź: == · else',
    'Nie udało się zakończyć sesji.',
    'Nie udało się zakończyć sesji.',
  ]);
});
