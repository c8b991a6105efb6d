/*
 * Runs the app's realtime client, and in places a bare WebSocket, against a school in the same
 * process. A listener signs in, subscribes to one channel and gathers what it hears: the frame
 * type of a message, otherwise the kind of event, such as gap or forbidden. Tests of delivery wait
 * until the subscription is confirmed, cause events by a write or a control, and poll until the
 * list fits. School and client list are shared, so both are cleared after each test.
 */
import { get } from 'node:http';
import { afterAll, afterEach, expect, test, vi } from 'vitest';
import { RealtimeClient } from '#/api/live/realtime';
import type { ChannelEvent } from '#/api/live/realtime-socket';
import { user, type AccountName } from '../people/people.ts';
import { startSchool } from '../school.ts';

const school = await startSchool({ controls: true });
const { control } = school;
afterAll(school.close);

const clients: RealtimeClient[] = [];
afterEach(() => {
  // Clients close before the reset drops all sockets, as one still open could take that for a lost
  // connection and come back.
  clients.splice(0).forEach((one) => one.close());
  control.reset();
});

async function listenAs(account: AccountName, channel: string) {
  const { access_token } = await school.signIn(account);
  const heard: (string | undefined)[] = [];
  const client = new RealtimeClient({
    url: `${school.origin.replace('http', 'ws')}/ws`,
    credentials: () => ({ token: access_token }),
    random: () => 0,
  });
  clients.push(client);
  client.subscribe(channel, (event: ChannelEvent) =>
    heard.push(event.kind === 'message' ? event.frame.type : event.kind),
  );
  // An event sent before the subscription stands could be missed. Waiting is left to the caller,
  // because a forbidden channel is never confirmed.
  const confirmed = () => vi.waitFor(() => expect(client.lastSeq(channel)).toBeDefined());
  return { client, heard, confirmed };
}

const zofia = `user:${user('zofia').id}` as const;

test('a write tells the others of the same person', async () => {
  const { heard, confirmed } = await listenAs('zofia', zofia);
  await confirmed();
  await school.call('zofia', '/notifications/read-all', {});
  await vi.waitFor(() => expect(heard).toEqual(['notification.read']));
});

test('whoever was cut off hears what was said meanwhile, or that it was too much', async () => {
  const { client, heard, confirmed } = await listenAs('zofia', zofia);
  const cutOff = async () => {
    control.dropSockets();
    // Events must wait until the client has noticed the cut, so that they fall into the gap and
    // have to be caught up.
    await vi.waitFor(() => expect(client.connectionState).toBe('reconnecting'));
  };
  await confirmed();
  control.emit(zofia, 'lessons');

  await cutOff();
  control.emit(zofia, 'message.sent');
  control.emit(zofia, 'pins.changed');
  await vi.waitFor(() => expect(heard).toEqual(['lessons', 'message.sent', 'pins.changed']), 2000);

  await cutOff();
  for (let count = 0; count < 200; count++) control.emit(zofia, 'lessons');
  // The first three entries are from before. Of the 200 missed events none is delivered; a single
  // gap stands for them.
  await vi.waitFor(() => expect(heard.slice(3)).toEqual(['gap']), 2000);
});

// The first and last rows name the same channel, so the account decides.
test.each<[AccountName, string, boolean]>([
  ['zofia', `tenant:${user('zofia').school.id}`, false],
  ['zofia', `user:${user('antek').id}`, false],
  ['kacper', `tenant:${user('zofia').school.id}`, true],
])('%s listening to %s: %s', async (account, channel, allowed) => {
  const { heard, confirmed } = await listenAs(account, channel);
  if (allowed) await confirmed();
  else await vi.waitFor(() => expect(heard).toEqual(['forbidden']));
});

test('a spent token is refused with its own code', async () => {
  const socket = new WebSocket(`${school.origin.replace('http', 'ws')}/ws?token=stary`);
  // A handshake that is refused shows a client no code of its own, so this one has to come by
  // closing an opened connection.
  const code = await new Promise((done) => socket.addEventListener('close', (event) => done(event.code)));
  expect(code).toBe(4401);
});

// An error that nobody catches ends the school, and fails the whole run here.
test.each([{}, { Connection: 'Upgrade', Upgrade: 'websocket' }])(
  'an address that is none ends only the connection that asks for it, with %j',
  async (headers) => {
    // The two header sets reach Node's server by different ways, as a request and as an upgrade.
    // The empty error handler is needed because a cut connection would otherwise throw in the
    // test.
    const request = get(school.origin, { path: '//[', headers }, (reply) => reply.resume()).on('error', () => {});
    await new Promise((closed) => request.on('close', closed));
    expect((await fetch(`${school.origin}/api/v1/me`)).status).toBe(401);
  },
);

// Each ż takes two bytes in UTF-8, so 62 characters make 124 bytes.
test.each([
  ['a name too long to repeat', 'ż'.repeat(62)],
  ['a number', 7],
  ['nothing', undefined],
])('a channel that is %s is refused', async (_, channel) => {
  const { access_token } = await school.signIn('zofia');
  const socket = new WebSocket(`${school.origin.replace('http', 'ws')}/ws?token=${access_token}`);
  const frames: unknown[] = [];
  socket.addEventListener('message', ({ data }) => frames.push(JSON.parse(data)));
  // JSON leaves out an undefined channel, so that case sends a frame without the field.
  socket.addEventListener('open', () => socket.send(JSON.stringify({ op: 'subscribe', channel })));
  await vi.waitFor(() => expect(frames).toContainEqual({ op: 'error', code: 'bad_frame' }));
  socket.close();
});
