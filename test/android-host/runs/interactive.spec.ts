import { courseIds } from '../../../school/courses/courses.ts';
import { lessonOf } from '../../../school/courses/lessons.ts';
import { expect, test } from '../fixtures.ts';

test('a lesson is left by Back and goes on where it was', async ({ phone, signIn }) => {
  const link = `pelvan2://interactive/${lessonOf('pierwiastki').id}?course=${courseIds.matematyka}`;
  await signIn('zofia');
  await phone.openLink(link);
  await phone.press('Zaczynamy');
  await phone.press('Dalej');
  await phone.press('Przejdź do pytań');
  await phone.press('Podpowiedź (−5 pkt)');
  await phone.sees('Zacznij od jednego boku. Ile ich jest?');
  await phone.goBack();
  await phone.openLink(link);
  await phone.press('Kontynuuj');
  await phone.sees('…dookoła?');
});

test('what goes wrong in a lesson is heard each time', async ({ phone, school, signIn }) => {
  await signIn('zofia');
  school.control.fail({ path: '/practice/sessions', status: 503 });
  await phone.openLink(`pelvan2://interactive/${lessonOf('petle').id}?course=${courseIds.python}`);
  for (const name of ['Spróbuj ponownie', 'Zaczynamy', 'Dalej', 'Dalej', 'Przejdź do pytań']) await phone.press(name);
  await phone.type('Liczba', '3');
  school.control.fail({ path: '/practice/sessions/*/answers', status: 500, times: 2 });
  await phone.press('Sprawdź');
  await phone.sees('Nie udało się sprawdzić odpowiedzi. Spróbuj ponownie.');
  await phone.press('Sprawdź');
  await phone.press('Sprawdź');
  await phone.sees('Nie tym razem');
  expect(await phone.heard()).toEqual([
    'Nie można kontynuować. Nie można otworzyć tej lekcji. Sprawdź, czy jest odblokowana, i spróbuj ponownie.',
    'for, czyli kara w dwóch linijkach. Ekran 1 z 3',
    'Ekran 2 z 3',
    'Ekran 3 z 3',
    'Pytanie do lekcji, 1 z 1',
    'Nie udało się sprawdzić odpowiedzi. Spróbuj ponownie.',
    'Nie udało się sprawdzić odpowiedzi. Spróbuj ponownie.',
    'Nie tym razem. Poprawna odpowiedź: 5',
  ]);
});
