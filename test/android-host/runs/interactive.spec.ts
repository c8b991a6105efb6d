import { courseIds } from '../../../school/courses/courses.ts';
import { lessonOf } from '../../../school/courses/lessons.ts';
import { test } from '../fixtures.ts';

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
