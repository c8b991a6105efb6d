/*
 * Runs the outbox against a made world whose connection, clock, files and server the tests steer,
 * and checks what arrives, what the writer sees and what stays on the device. A test starts the
 * app in a world, writes messages, and lets `world.pass` carry the pending work on before it looks
 * at the result. Starting again in the same world stands for closing and reopening the app, since
 * the stored outbox outlives the start. Faults are set through `world.faults`, or by replacing
 * `world.server.send` and `upload` after keeping the real one to fall back on.
 */
import { expect, test } from 'vitest';
import { ApiError } from '#/api/problems';
import type { DraftAttachment } from '../drafts/store';
import type { OutgoingMessage } from './outgoing';
import { onRefused } from './refusals';
import { createWorld, OWNER } from './world-for-tests';

const HOUR_MS = 3_600_000;

type World = ReturnType<typeof createWorld>;
const textsIn = (world: World, conversation = 'a') =>
  [...world.messages.values()].filter(({ conversationId }) => conversationId === conversation).map(({ body }) => body);

/** The app, started in a world where the person is signed in. */
async function startIn(world: World) {
  // The listener for refusals is added before `hydrate`, so that `told` also gets what is refused
  // among the messages the last run left.
  const { store, outbox } = world.start();
  /** The messages that their writer was told of, as they were told together. */
  const told: string[][] = [];
  onRefused(store, (items) => told.push(items.map(({ body }) => body)));
  void outbox.hydrate(OWNER);
  await world.pass();
  return {
    store,
    told,
    ...outbox,
    write: (body: string, ...attachments: DraftAttachment[]) => outbox.send({ conversationId: 'a', body, attachments }),
    // A failure's message takes the place of the status, so a row reads either as the text the
    // person sees or as plain 'sending'.
    shown: () => store.outbox('a').map(({ body, status, failure }) => [body, failure?.message ?? status]),
  };
}

// Each run lives through four starts of the app with up to three messages in each, cut off at
// random moments. The run number goes into `createWorld` and into the failure texts, which tells
// which run to repeat.
test('whatever ends the app, and whenever: each message arrives once, and texts in their order', async () => {
  for (let run = 0; run < 1000; run++) {
    const world = createWorld(run);
    const { random, faults } = world;
    const some = (count: number) => Math.floor(random() * count);
    const written: { id: number; hasFile: boolean; isSafe: boolean }[] = [];
    for (let life = 1; life <= 4; life++) {
      const { outbox } = world.start();
      faults.request = random() * 0.3;
      faults.trouble = random() < 0.5 ? 0.4 : 0;
      faults.write = random() < 0.3 ? 0.2 : 0;
      void outbox.hydrate(OWNER);
      for (let count = some(4); count > 0; count--) {
        const id = written.length;
        const hasFile = random() < 0.3;
        // No start cuts off the fourth life before the faults end, so its messages must arrive
        // even if they were never seen in storage.
        written.push({ id, hasFile, isSafe: life === 4 });
        const attachments = hasFile ? [world.pick(`${id}.jpg`)] : [];
        outbox.send({ conversationId: random() < 0.7 ? 'a' : 'b', body: `${id}.`, attachments });
        if (random() < 0.2) world.setOnline(random() < 0.5);
        await world.pass(some(12));
        // Once seen in storage a message stays safe, though it leaves the stored text after it is
        // sent. The quotes and the dot keep ids apart: the search for "1." doesn't match "11.".
        for (const one of written) one.isSafe ||= world.isStored(`"${one.id}."`);
      }
      await world.pass(life < 4 ? some(12) : 0);
    }
    faults.request = 0;
    faults.trouble = 0;
    faults.write = 0;
    world.setOnline(true);
    await world.pass();

    const arrived = [...world.messages.values()];
    for (const { id, hasFile, isSafe } of written) {
      // A safe message must be found exactly once, as the allowed counts are then 1 and 1; another
      // may be found 0 times or once. Twice fails for both.
      const found = arrived.filter(({ body }) => body === `${id}.`);
      // Only what was written in the last moment, before the device could store it, may be lost.
      expect([Number(isSafe), 1], `message ${id} of run ${run}`).toContain(found.length);
      for (const { attachments } of found) expect(attachments).toHaveLength(Number(hasFile));
    }
    for (const conversation of ['a', 'b']) {
      // Ids are given in the order of writing and are also the indexes in `written`, so ascending
      // ids mean the order was kept. Messages with a file are left out: only plain texts are held
      // to it.
      const order = textsIn(world, conversation)
        .map(parseFloat)
        .filter((id) => !written[id]!.hasFile);
      expect(order, `run ${run}`).toEqual([...order].sort((a, b) => a - b));
    }
    // A file that could not be deleted goes at the next start.
    await startIn(world);
    expect(world.left()).toEqual([]);
  }
}, 60_000);

test('without a connection all wait, also for the next sign-in, and go out by themselves in their order', async () => {
  const world = createWorld();
  const app = await startIn(world);
  world.setOnline(false);
  app.write('Nie.');
  app.write('Tak, przyjdę.');
  await world.pass();
  const waiting = 'Brak połączenia. Spróbuj ponownie.';
  expect(app.shown()).toEqual([
    ['Nie.', waiting],
    ['Tak, przyjdę.', waiting],
  ]);
  // The reset makes the keeper forget its owner. Otherwise `hydrate` for the same person would
  // return at once and read nothing back.
  app.store.reset();
  expect(app.shown()).toEqual([]);
  void app.hydrate(OWNER);
  await world.pass();
  // The restored messages carry a failure, yet nobody calls `retry`: coming online is enough to
  // send them.
  world.setOnline(true);
  await world.pass();
  expect(textsIn(world)).toEqual(['Nie.', 'Tak, przyjdę.']);
  expect(app.shown()).toEqual([]);
});

test('a lost reply is not seen, and what the school refuses holds nobody back', async () => {
  const world = createWorld();
  const app = await startIn(world);
  const { send } = world.server;
  const replies = [
    async (item: OutgoingMessage) => {
      // The message gets through before the error, so the outbox can't know it arrived. It takes
      // the second reply for another try of 'Raz', which must not show twice; the 403 then meets
      // 'Dwa', and 'Trzy' finds the list empty and goes to the real `send`.
      await send(item);
      throw new TypeError('Network request failed');
    },
    send,
    async () => Promise.reject(new ApiError('', 403, null)),
  ];
  world.server.send = (item) => (replies.shift() ?? send)(item);
  for (const text of ['Raz', 'Dwa', 'Trzy']) app.write(text);
  await world.pass();
  expect(textsIn(world)).toEqual(['Raz', 'Trzy']);
  expect(app.shown()).toEqual([['Dwa', 'Nie udało się wysłać wiadomości.']]);
  expect(app.told).toEqual([['Dwa']]);

  app.retry('a', app.store.outbox('a')[0]!.tempId);
  await world.pass();
  expect(textsIn(world)).toEqual(['Raz', 'Trzy', 'Dwa']);
});

test('of all that is refused its writer is told at once, and again after another try', async () => {
  const world = createWorld();
  const app = await startIn(world);
  world.server.send = async () => Promise.reject(new ApiError('', 403, null));
  for (const conversationId of ['a', 'a', 'b']) app.send({ conversationId, body: conversationId, attachments: [] });
  await world.pass();
  // One group for three messages in two conversations: the listener was called once, not once per
  // message or conversation.
  expect(app.told).toEqual([['a', 'a', 'b']]);
  app.retry('b', app.store.outbox('b')[0]!.tempId);
  await world.pass();
  expect(app.told.slice(1)).toEqual([['b']]);
});

test.each([
  [new ApiError('', 429), 8, ['Nie.', 'Tak, przyjdę.']],
  [new ApiError('', 502), 4, ['Nie.', 'Tak, przyjdę.']],
  // It is the message, not the school, that is in trouble.
  [new ApiError('', 502), 5, ['Tak, przyjdę.', 'Nie.']],
])('on the first of two messages the school fails with %s, %i times', async (failure, times, order) => {
  const world = createWorld();
  const app = await startIn(world);
  const { send } = world.server;
  let left = times;
  // The count falls only on tries of 'Nie.', because the body is compared first. With 4, four
  // tries fail and the fifth goes through, still ahead of the other message; a fifth 502 lets the
  // other one overtake, while eight 429s don't.
  world.server.send = (item) => (item.body === 'Nie.' && left-- > 0 ? Promise.reject(failure) : send(item));
  app.write('Nie.');
  app.write('Tak, przyjdę.');
  await world.pass();
  expect(textsIn(world)).toEqual(order);
  expect(app.shown()).toEqual([]);
});

test.each([
  ['a school in trouble', new ApiError('', 500)],
  // As from a hotel's login page, that answers for the school.
  ['a reply that names no file', new ApiError('', 200, '<html>')],
])('after %s a file waits longer each time, and goes out by itself', async (_, failure) => {
  const world = createWorld();
  const app = await startIn(world);
  const { upload } = world.server;
  let tries = 0;
  // Tries 1 to 5 fail and the sixth goes through, which leaves five pauses to compare.
  world.server.upload = (...given) => (++tries < 6 ? Promise.reject(failure) : upload(...given));
  const before = world.waits.length;
  app.write('Zadanie', world.pick('1.jpg'));
  await world.pass();
  const pauses = world.waits.slice(before, before + 5);
  // Equal to its own sorted copy means that no pause is shorter than the one before.
  expect(pauses).toEqual([...pauses].sort((a, b) => a - b));
  expect(pauses.at(-1)).toBeGreaterThan(7999);
  expect([tries, textsIn(world), app.shown()]).toEqual([6, ['Zadanie'], []]);
});

test('files that the school no longer takes go up again, under new keys', async () => {
  const world = createWorld();
  const app = await startIn(world);
  const { send } = world.server;
  const keys: string[] = [];
  world.server.send = (item) => {
    keys.push(item.messageKey);
    return keys.length > 1 ? send(item) : Promise.reject(new ApiError('', 409, { code: 'attachment_expired' }));
  };
  app.write('Zadanie', world.pick('1.jpg'), world.pick('2.jpg'));
  await world.pass();
  expect(app.shown()).toEqual([['Zadanie', 'Załącznik trzeba wysłać ponownie.']]);
  app.retry('a', app.store.outbox('a')[0]!.tempId);
  await world.pass();
  // Two files went up twice, 2 × 2 = 4. The message key stays the same over both tries, so the
  // server can still tell that it is one message.
  expect(world.uploads.size).toBe(4);
  expect(new Set(keys).size).toBe(1);
  expect([...world.messages.values()][0]!.attachments).toHaveLength(2);
});

test('a file that the system has cleaned up is sent from its copy; without one, that is told and not tried again', async () => {
  const world = createWorld();
  const app = await startIn(world);
  world.setOnline(false);
  app.write('Zadanie', world.pick('1.jpg'));
  await world.pass();
  for (const uri of world.files) if (uri.includes('/cache/')) world.files.delete(uri);
  world.setOnline(true);
  await world.pass();
  expect([textsIn(world), app.shown()]).toEqual([['Zadanie'], []]);

  const file = world.pick('2.jpg');
  // Cleared before the message is written, so `keepFiles` finds nothing to copy and neither the
  // picked file nor a copy can be read.
  world.files.clear();
  app.write('Drugie', file);
  await world.pass();
  expect(app.store.outbox('a')[0]!.failure).toMatchObject({ message: 'Nie udało się wysłać pliku.', retryable: false });
});

test.each(['the app goes on', 'the app was closed'])(
  'what has waited for a day asks before it goes: %s',
  async (way) => {
    const world = createWorld();
    let app = await startIn(world);
    world.setOnline(false);
    app.write('Będę za pięć minut');
    await world.pass();
    expect(app.told).toEqual([]);
    // One millisecond past the day. The clock moves before the app starts again, so that
    // `parseOutbox` already finds the message stale while loading.
    world.wait(24 * HOUR_MS + 1);
    if (way === 'the app was closed') app = await startIn(world);
    world.setOnline(true);
    await world.pass();
    expect(app.shown()).toEqual([['Będę za pięć minut', 'Nie wysłano. Wiadomość czekała ponad dobę.']]);
    expect(app.told).toEqual([['Będę za pięć minut']]);
    // The message is still over a day old, but a retry by hand counts as the answer and sends it.
    app.retry('a', app.store.outbox('a')[0]!.tempId);
    await world.pass();
    expect(textsIn(world)).toEqual(['Będę za pięć minut']);
  },
);

test('whoever signs out takes everything along: nothing more goes up, nothing stays', async () => {
  for (let run = 0; run < 50; run++) {
    const world = createWorld(run);
    const app = await startIn(world);
    app.write('Zadanie', world.pick('1.jpg'), world.pick('2.jpg'));
    // Stops after 0 to 24.5 in steps of a half, so that the sign-out falls at many different
    // points of the upload.
    await world.pass(run / 2);
    const { upload, send } = world.server;
    const heard = world.heard.length;
    let later = 0;
    world.server.upload = (...given) => (later++, upload(...given));
    world.server.send = (...given) => (later++, send(...given));
    app.store.reset();
    // Another owner gets none of the stored messages. Loading then saves an empty outbox, which
    // removes the stored text, and prunes with no ids, which deletes every message folder.
    void app.hydrate({ uid: 'kacper', tid: 'sowa' });
    await world.pass();
    expect([later, world.heard.length]).toEqual([0, heard]);
    expect(app.store.allOutbox()).toEqual([]);
    expect(world.left()).toEqual([]);
  }
});

test('a device that cannot be read or written for a while loses nothing', async () => {
  const world = createWorld();
  const before = await startIn(world);
  world.setOnline(false);
  before.write('Pierwsza', world.pick('1.jpg'));
  await world.pass();

  // Not `startIn`, which would hydrate before the read fault is set.
  const { store, outbox } = world.start();
  world.faults.read = 1;
  void outbox.hydrate(OWNER);
  await world.pass(20);
  outbox.send({ conversationId: 'a', body: 'Druga', attachments: [] });
  await world.pass(20);
  // 'Druga' is in the store by now, but the keeper saves nothing until it has read what was
  // stored; otherwise 'Pierwsza' would be overwritten.
  expect(world.isStored('Pierwsza')).toBe(true);
  world.faults.read = 0;
  world.faults.write = 1;
  await world.pass(20);
  // The repeated load puts what was left before what has been written since.
  expect(store.outbox('a').map(({ body }) => body)).toEqual(['Pierwsza', 'Druga']);
  expect(world.isStored('Druga')).toBe(false);
  world.faults.write = 0;
  // A failed save clears the remembered signature and tries again later, so no further change to
  // the outbox is needed.
  await world.pass();
  expect(world.isStored('Druga')).toBe(true);

  await startIn(world);
  world.setOnline(true);
  await world.pass();
  expect(new Set(textsIn(world))).toEqual(new Set(['Pierwsza', 'Druga']));
  // The sets above would hide a message that arrived twice; the count shows it.
  expect(world.messages.size).toBe(2);
});
