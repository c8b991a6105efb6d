/*
 * Drives a RealtimeClient without a network or real waiting: connect() gives it a createSocket
 * that collects fake sockets, and the tests play the server through them with open, frame and
 * drop. What the client does shows in the frames each socket was sent, the states it told and what
 * its listeners heard. Time moves only when a test advances the fake timers, which also lets
 * pending promises settle. A socket appears only after such a step, because the client awaits its
 * credentials first.
 */
import { onlineManager } from '@tanstack/react-query';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { backoffDelay } from './backoff';
import { RealtimeClient, type ConnectionState, type RealtimeOptions } from './realtime';

/**
 * Starts as connecting, and only open() moves it on. Its close() merely notes the code and
 * dispatches no close event, so a test that needs the event calls drop() itself.
 */
class FakeSocket extends EventTarget {
  readonly sent: unknown[] = [];
  readyState: 0 | 1 = 0;
  closedWith?: number;
  constructor(readonly url: string) {
    super();
  }
  send = (text: string) => void this.sent.push(JSON.parse(text));
  close = (code: number) => void (this.closedWith = code);
  open = () => {
    this.readyState = 1;
    this.dispatchEvent(new Event('open'));
  };
  text = (data: unknown) => this.dispatchEvent(new MessageEvent('message', { data }));
  frame = (frame: object) => this.text(JSON.stringify(frame));
  /**
   * A plain Event carries neither code nor reason, yet handleClose chooses by them, so both are
   * put on it.
   */
  drop = (code: number, reason = '') => this.dispatchEvent(Object.assign(new Event('close'), { code, reason }));
}

/** A client with its sockets and all that it told. The waits between attempts are the shortest possible. */
async function connect(options: Partial<RealtimeOptions> = {}, channels = ['user:1']) {
  const sockets: FakeSocket[] = [];
  const states: ConnectionState[] = [];
  const heard: unknown[] = [];
  const client = new RealtimeClient({
    url: 'wss://api.school.test/ws',
    credentials: () => ({ token: 'secret' }),
    createSocket: (url) => {
      sockets.push(new FakeSocket(url));
      return sockets.at(-1)!;
    },
    onStateChange: (state) => states.push(state),
    random: () => 0,
    ...options,
  });
  for (const channel of channels)
    client.subscribe(channel, (event) => heard.push(event.kind === 'message' ? event.frame.payload : event.kind));
  await vi.advanceTimersByTimeAsync(0);
  return { client, sockets, states, heard, last: () => sockets.at(-1)! };
}

let seq = 0;
/**
 * The payload counts the messages made; it is not the frame's own seq, which a test passes in
 * fields. A dropped message uses up its number too, so [1, 3] in heard means that the second did
 * not get through.
 */
const message = (fields: object = {}) => ({
  op: 'message',
  channel: 'user:1',
  type: 'lessons',
  payload: ++seq,
  ...fields,
});

beforeEach(() => {
  seq = 0;
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
  // The online manager is shared by all tests here: left offline, it would keep the next client
  // from opening a socket.
  onlineManager.setOnline(true);
});

test('the first subscription connects, and one subscription serves all listeners of a channel', async () => {
  const { client, sockets, states, last } = await connect({ url: '/ws?v=2&token=stale', deviceId: 'a b' }, []);
  expect([sockets, states]).toEqual([[], []]);
  const [first, second] = [vi.fn(), vi.fn()];
  const stop = client.subscribe('user:1', first);
  await vi.advanceTimersByTimeAsync(0);
  client.subscribe('user:1', second);
  // The credentials replace the stale token where it stood, and the space in the device id is
  // encoded as a plus.
  expect(last().url).toBe('/ws?v=2&token=secret&deviceId=a+b');
  last().open();
  last().frame({ op: 'ping' });
  // One listener remains, so the channel stays subscribed. The unsubscribe frame goes out only
  // once the second has left too.
  stop();
  last().frame(message());
  client.unsubscribe('user:1', second);
  expect(last().sent).toEqual([
    { op: 'subscribe', channel: 'user:1' },
    { op: 'pong' },
    { op: 'unsubscribe', channel: 'user:1' },
  ]);
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([0, 1]);
  expect(states).toEqual(['connecting', 'open']);
});

test('after a drop every channel resumes from what it last received, but not after a gap', async () => {
  const { client, sockets, heard, last } = await connect({}, ['user:1', 'tenant:1', 'class:1']);
  last().open();
  last().frame({ op: 'subscribed', channel: 'user:1', seq: 5 });
  last().frame({ op: 'subscribed', channel: 'tenant:1', seq: 9 });
  last().frame(message({ seq: 7 }));
  // Lower than the 7 before it: the listener still hears it, but the place to resume from does not
  // go back.
  last().frame(message({ seq: 6 }));
  last().frame({ op: 'gap', channel: 'tenant:1' });
  expect(client.lastSeq('user:1')).toBe(7);
  last().drop(1006);
  await vi.advanceTimersByTimeAsync(500);
  expect(sockets).toHaveLength(2);
  last().open();
  // The confirmation must not move 7 on to 12: events 8 to 12 may still be on their way, and
  // another drop would then skip them.
  last().frame({ op: 'subscribed', channel: 'user:1', seq: 12 });
  expect(last().sent).toEqual([
    { op: 'subscribe', channel: 'user:1', since: 7 },
    { op: 'subscribe', channel: 'tenant:1' },
    { op: 'subscribe', channel: 'class:1' },
  ]);
  expect(client.lastSeq('user:1')).toBe(7);
  expect(heard).toEqual([1, 2, 'gap']);
});

test('repeats and outdated versions are dropped, yet count as received', async () => {
  const { client, heard, last } = await connect({}, ['user:1', 'tenant:1']);
  last().open();
  const event = { event_id: 'e1' };
  const lesson = { aggregate_id: 'l1' };
  last().frame(message(event));
  last().frame(message({ ...event, seq: 3 }));
  // Repeats are recognised per channel, so the same event id is heard once more here.
  last().frame(message({ ...event, channel: 'tenant:1' }));
  last().frame(message({ ...lesson, aggregate_version: 4 }));
  // Version 3 after 4 is outdated and goes unheard, but its seq of 8 still counts. The next
  // message has an equal version and is heard.
  last().frame(message({ ...lesson, aggregate_version: 3, seq: 8 }));
  last().frame(message({ ...lesson, aggregate_version: 4 }));
  last().frame(message({ channel: 'unknown' }));
  expect(heard).toEqual([1, 3, 4, 6]);
  expect(client.lastSeq('user:1')).toBe(8);
  // The memory for event ids is bounded: after 200 newer ones, e1 is forgotten and passes as new.
  for (let at = 0; at < 200; at++) last().frame(message({ event_id: `new${at}` }));
  heard.length = 0;
  last().frame(message({ ...event, payload: 'late repeat' }));
  expect(heard).toEqual(['late repeat']);
});

test('a channel that can’t be resumed after a pause has a gap, and a new one has none', async () => {
  const { client, heard, last } = await connect();
  last().drop(1006);
  await vi.advanceTimersByTimeAsync(500);
  client.subscribe('class:1', () => heard.push('class'));
  last().open();
  // user:1 was there at the pause and had no seq to resume from, so its first confirmation tells
  // of a gap and its second does not. class:1 was added after the pause and missed nothing.
  for (const channel of ['user:1', 'class:1', 'user:1']) last().frame({ op: 'subscribed', channel, seq: 3 });
  expect(heard).toEqual(['gap']);
});

test('what is no frame is ignored', async () => {
  const { heard, last } = await connect();
  last().open();
  // The broken text fails to parse, null and 7 have no op, "new" is an unknown op, and the buffer
  // is turned away before parsing because it is not a string.
  for (const data of ['{broken', 'null', '7', '{"op":"new"}', new ArrayBuffer(1)]) last().text(data);
  expect(heard).toEqual([]);
});

test.each([
  [1000, 'closed', 1],
  [4409, 'replaced', 1],
  [1001, 'open', 2],
  [1013, 'open', 2],
  [4999, 'open', 2],
])('a close with %i leaves the connection %s', async (code, state, connections) => {
  const { client, sockets, last } = await connect();
  last().open();
  last().drop(code);
  await vi.advanceTimersByTimeAsync(60_000);
  // After 1000 or 4409 this is still the first socket, which the client has let go, so opening it
  // changes no state. For the other codes it is the second one, created after 500 ms.
  last().open();
  client.reconnectNow();
  expect([client.connectionState, sockets.length]).toEqual([state, connections]);
});

test.each([
  ['user:1', ['tenant:1', 'class:1']],
  ['', ['tenant:1']],
])('a refusal that names "%s" leaves the channels %o', async (reason, kept) => {
  const { heard, last } = await connect({}, ['user:1', 'tenant:1', 'class:1']);
  last().open();
  // Only tenant:1 is confirmed before the refusal. In the second row it alone is kept, and the
  // other two channels each hear 'forbidden'.
  last().frame({ op: 'subscribed', channel: 'tenant:1' });
  last().drop(4403, reason);
  await vi.advanceTimersByTimeAsync(500);
  last().open();
  expect(last().sent).toEqual(kept.map((channel) => ({ op: 'subscribe', channel })));
  expect(heard).toEqual(Array.from({ length: 3 - kept.length }, () => 'forbidden'));
});

test('credentials that are no longer accepted are renewed first, even if that fails', async () => {
  let token = 'old';
  const renewal = Promise.withResolvers<void>();
  const { sockets, last } = await connect({
    credentials: () => ({ token }),
    refreshCredentials: () => renewal.promise,
  });
  last().open();
  last().drop(4401);
  // No reconnect timer runs until the renewal settles, so even a minute brings no second socket.
  // The rejection then starts the usual wait of 500 ms, after which credentials() is asked afresh.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(sockets).toHaveLength(1);
  token = 'new';
  renewal.reject(new Error('offline'));
  await vi.advanceTimersByTimeAsync(500);
  expect(last().url).toContain('token=new');
});

test('without credentials no socket is opened, and each wait is longer', async () => {
  const credentials = vi.fn(async () => null);
  const { sockets } = await connect({ credentials });
  // The attempts fall at 0, 500, 1500, 3500 and 7500 ms, which makes five calls. Missing
  // credentials lengthen the wait just as a lost socket does.
  await vi.advanceTimersByTimeAsync(500 + 1000 + 2000 + 4000);
  expect(credentials).toHaveBeenCalledTimes(5);
  expect(sockets).toEqual([]);
  expect([0, 1, 2, 3, 4, 5, 6].map((attempt) => backoffDelay(attempt, () => 0))).toEqual([
    500, 1000, 2000, 4000, 8000, 15_000, 15_000,
  ]);
  // The random part comes on top of the 15 000 limit: 0.5 adds half of it.
  expect(backoffDelay(9, () => 0.5)).toBe(22_500);
});

test('a silent server is given up after two heartbeats', async () => {
  const { client, last, sockets } = await connect();
  last().open();
  last().frame({ op: 'hello', heartbeat_ms: 10_000 });
  await vi.advanceTimersByTimeAsync(19_999);
  // Any frame starts the 20 000 ms anew, so the next 19 999 pass quietly and one more ends the
  // connection.
  last().frame({ op: 'ping' });
  await vi.advanceTimersByTimeAsync(19_999);
  expect(client.connectionState).toBe('open');
  await vi.advanceTimersByTimeAsync(1);
  expect([last().closedWith, client.connectionState]).toEqual([4408, 'reconnecting']);
  // The late close event of a socket already given up must be ignored. If it counted, it would
  // cancel the running wait and begin one of 1000 ms, and no second socket would exist after 500.
  sockets[0]!.drop(4408);
  await vi.advanceTimersByTimeAsync(500);
  expect(sockets).toHaveLength(2);
});

test('offline no socket is tried, and back online a waiting client connects at once', async () => {
  const { client, sockets, last } = await connect();
  onlineManager.setOnline(false);
  last().drop(1006);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(sockets).toHaveLength(1);
  onlineManager.setOnline(true);
  await vi.advanceTimersByTimeAsync(0);
  // The state is 'connecting' and not 'reconnecting' because reconnectNow sets the attempts back
  // to 0.
  expect([sockets.length, client.connectionState]).toEqual([2, 'connecting']);
});

test('a closed client leaves nothing behind, even while it waits for credentials', async () => {
  const { client, last } = await connect();
  last().open();
  client.close();
  expect([last().closedWith, client.connectionState, vi.getTimerCount()]).toEqual([1000, 'closed', 0]);

  const waiting = Promise.withResolvers<{ token: string }>();
  const early = await connect({ credentials: () => waiting.promise });
  early.client.close();
  // The credentials arrive after close(), so connect() has to check again after its await;
  // otherwise it would open a socket that nobody ends.
  waiting.resolve({ token: 'late' });
  await vi.advanceTimersByTimeAsync(60_000);
  expect(early.sockets).toEqual([]);

  const connecting = await connect();
  connecting.client.close();
  // A socket that is still connecting is left alone by close(). Its open listener then finds that
  // it is no longer the current one and closes it with 1000, before anything is sent.
  expect(connecting.last().closedWith).toBeUndefined();
  connecting.last().open();
  expect([connecting.last().closedWith, connecting.last().sent]).toEqual([1000, []]);
});
