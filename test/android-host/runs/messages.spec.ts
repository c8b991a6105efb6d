import { idOf } from '../../../school/base/index.ts';
import { expect, test } from '../fixtures.ts';

test('messages written without a connection outlive the app, and arrive in their order', async ({
  phone,
  school,
  signIn,
}) => {
  const conversation = idOf('conversation/kacper-zofia');
  await signIn('kacper');
  await phone.openLink(`https://sowa.pelvan.example/app/wiadomosci/${conversation}`);
  await phone.sees('I weź cyrkiel. Ten, który jeszcze kręci.');
  await phone.connect(false);
  for (const text of ['Nie.', 'Tak, przyjdę.']) {
    await phone.type('Treść wiadomości', text);
    await phone.press('Wyślij');
  }
  await phone.restart();
  const sent = async () => {
    const requests = await school.control.requests(`/conversations/${conversation}/messages`);
    return requests.flatMap(({ method, body }) => (method === 'POST' ? [body] : []));
  };
  await expect.poll(sent).toEqual([{ body: 'Nie.' }, { body: 'Tak, przyjdę.' }]);
});
