// Questions of every type, on the kit's page.

import { test } from '../../fixtures.ts';

test.use({ beginning: { link: 'pelvan2://parts?only=questions' } });

test('all types of questions are answered, and their pieces move', async ({ phone }) => {
  const pressAll = async (...names: string[]) => {
    for (const name of names) await phone.press(name);
  };
  const check = async (name: string) => {
    await phone.press(`Sprawdź: ${name}`);
    await phone.sees(`${name}: CORRECT`);
  };
  await pressAll('3');
  await check('One option');
  await pressAll('Prawda');
  await check('True or false');
  await pressAll('Beskidach', 'Warszawę', 'Odry', 'Luka 3: Odry', 'Bałtyku');
  await check('Gaps with a bank of words');
  await pressAll('Have', 'you', 'ever', 'been', 'to', 'London?');
  await check('Words in their order');
  await pressAll('for i in range(3):', '    if i == 1:', '        continue', '    print(i * 2)');
  await check('Lines in their order');
  await pressAll('Paryż', 'Francja', 'Lizbona', 'Portugalia', 'Praga', 'Czechy', 'Reykjavík', 'Islandia');
  await check('Pairs');

  await phone.press('Fiszka: to give up');
  await phone.sees('Odpowiedź: poddać się…');
  await phone.press('Znam');
  await phone.sees('A flashcard: KNOWN');
});
