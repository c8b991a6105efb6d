import { expect, test, vi } from 'vitest';
import type { HttpRequest } from '../requests/http';
import { createAssistantStream, type AssistantEvent } from './assistant';

type Reply = (request: HttpRequest) => Response | Promise<Response>;

/** An event stream; a cut one breaks in place of ending. */
const events = (seqs: number[], { last = 'delta', cut = false } = {}): Reply => {
  const lines = seqs.map((seq, index) => {
    const type = index === seqs.length - 1 ? last : 'delta';
    return new TextEncoder().encode(`id: ${seq}\ndata: ${JSON.stringify({ type, turnId: 't1' })}\n\ndata: {}\n\n`);
  });
  const body = new ReadableStream({
    pull: (stream) => {
      const line = lines.shift();
      if (line) stream.enqueue(line);
      else if (cut) stream.error(new TypeError('network changed'));
      else stream.close();
    },
  });
  return () => new Response(body, { headers: { 'Content-Type': 'text/event-stream' } });
};
const busy: Reply = () => new Response(null, { status: 429, headers: { 'Retry-After': '30' } });
const lost: Reply = () => Promise.reject(new TypeError('Failed to fetch'));

function assistant(...replies: Reply[]) {
  const sleep = vi.fn(async (_ms: number) => {});
  const send = vi.fn(async (_url: string, request: HttpRequest) => replies.shift()!(request));
  const client = createAssistantStream({ clientId: 'test', getToken: () => 'secret', fetch: send, sleep });
  const waits = () => sleep.mock.calls.flat();
  const requests = () =>
    send.mock.calls.map(([url, { method, headers }]) => [method, url, headers.get('Last-Event-ID')].join(' '));
  return { ...client, send, waits, requests };
}

async function heard(turn: AsyncIterable<AssistantEvent>) {
  const seqs: unknown[] = [];
  try {
    for await (const { type, seq } of turn) seqs.push(type === 'delta' ? seq : type);
  } catch (failure) {
    seqs.push(failure);
  }
  return seqs;
}

const ask = { conversationId: 'c1', body: { text: 'Hej' } };
const interrupted = expect.objectContaining({ type: 'urn:pelvan:error:stream_interrupted' });

test('a complete turn is one event that carries it', async () => {
  const turn = { id: 't1', conversationId: 'c1', seq: 4, text: 'Cześć' };
  const { ask: post, send } = assistant(() => Response.json(turn));
  const reply = post({ ...ask, idempotencyKey: 'mine' });
  expect(send).not.toHaveBeenCalled();
  expect((await reply.next()).value).toEqual({
    type: 'turn.finished',
    seq: 4,
    turnId: 't1',
    conversationId: 'c1',
    turn,
  });
  expect((await reply.next()).done).toBe(true);
  const [[url, { headers, body }]] = [send.mock.calls[0]!];
  expect([url, body]).toEqual(['/api/v1/assistant/conversations/c1/turns', '{"text":"Hej"}']);
  expect(Object.fromEntries(headers)).toEqual({
    accept: 'text/event-stream',
    authorization: 'Bearer secret',
    'content-type': 'application/json',
    'idempotency-key': 'mine',
    'x-client': 'test',
  });
});

test('a broken stream is taken up again after its last event, and repeats are skipped', async () => {
  const client = assistant(events([6, 7], { cut: true }), events([6, 7, 8], { last: 'turn.finished' }));
  expect(await heard(client.ask(ask))).toEqual([6, 7, 'turn.finished']);
  expect(client.waits()).toEqual([250]);
  expect(client.requests()[1]).toBe('GET /api/v1/assistant/turns/t1/events 7');
});

test('after five vain resumes the turn fails', async () => {
  const client = assistant(events([13, 12]), lost, events([]), lost, lost, lost);
  expect(await heard(client.resume({ turnId: 't1', lastEventId: 12 }))).toEqual([13, interrupted]);
  expect(client.waits()).toEqual([250, 500, 1000, 2000, 4000]);
});

test('without a known turn there is nothing to resume', async () => {
  expect(await heard(assistant(events([])).ask(ask))).toEqual([interrupted]);
  expect(await heard(assistant(lost).ask(ask))).toEqual([expect.objectContaining({ status: 0 })]);
});

test('a reply of the server ends the turn at once, with the time to wait when it gives one', async () => {
  expect(await heard(assistant(busy).ask(ask))).toEqual([
    expect.objectContaining({ problem: expect.objectContaining({ status: 429, retryAfter: 30 }) }),
  ]);
  const client = assistant(events([1], { cut: true }), () => new Response(null, { status: 404 }));
  expect(await heard(client.ask(ask))).toEqual([1, expect.objectContaining({ status: 404 })]);
});

test('a cancelled turn ends quietly while it resumes, and with the reason at first', async () => {
  const stop = new AbortController();
  const cancelled: Reply = () => {
    stop.abort(new Error('left'));
    return Promise.reject(new Error('left'));
  };
  expect(await heard(assistant(events([1]), cancelled).ask({ ...ask, signal: stop.signal }))).toEqual([1]);
  expect(await heard(assistant(cancelled).ask({ ...ask, signal: stop.signal }))).toEqual([new Error('left')]);
});
