import { afterEach, expect, test, vi } from 'vitest';
import { answerItem, finishSession, flagQuestion, getSession, reportScreensDone } from './queries';

vi.mock('#/platform/uuid', () => ({ uuid: () => 'fresh' }));

const SENT_AT = Date.UTC(2025, 2, 4, 12);
const date = (ms: number) => new Date(SENT_AT + ms).toUTCString();
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** Replies to every request with this body after some time. */
function reply(body: object, { afterMs = 0, headers = {} } = {}) {
  const fetched = vi.fn(async (_url: string, _request: { headers: Headers; body?: string }) => {
    vi.setSystemTime(SENT_AT + afterMs);
    return Response.json(body, { headers });
  });
  vi.useFakeTimers({ now: SENT_AT, toFake: ['Date'] });
  vi.stubGlobal('fetch', fetched);
  return () => {
    const { headers: sent, body: text = '{}' } = fetched.mock.calls[0]![1];
    return { key: sent.get('Idempotency-Key'), body: JSON.parse(text) as unknown };
  };
}

test.each([
  ['halfway between sending and receiving', 2000, { date: date(11_000) }, 10_000],
  ['whatever the way back took', 3000, { date: date(11_000) }, 9500],
  ['by the device when the reply names no time', 2000, {}, 0],
  ['by the device when the time is none', 2000, { date: 'wczoraj' }, 0],
  ['as it was known, when the reply was slow on its way back', 10_000, { date: date(11_000) }, 10_900, 10_900],
  ['as it was known, when the reply names no time', 10_000, {}, 10_900, 10_900],
  ['anew when the device’s clock was changed', 10_000, { date: date(11_000) }, 6000, 3_600_000],
])('the server clock is taken %s', async (_, afterMs, headers, clockOffsetMs, known?: number) => {
  reply({ id: 's', clockOffsetMs: 7 }, { afterMs, headers });
  expect(await getSession('s', known)).toEqual({ id: 's', items: [], clockOffsetMs });
});

test('progress reports bring the session as it is', async () => {
  reply({ id: 's' }, { headers: { date: date(11_000) } });
  expect(await reportScreensDone('s', 'f')).toEqual({ id: 's', items: [] });
});

test('a response that is sent again carries the key of its first sending', async () => {
  const given = { position: 2, response: { optionId: 'b' }, timeMs: 900 };
  let sent = reply({});
  await answerItem('s', given, 'first');
  expect(sent()).toEqual({ key: 'first', body: { position: 2, answer: { optionId: 'b' }, timeMs: 900 } });
  sent = reply({});
  await answerItem('s', given);
  expect(sent().key).toBe('fresh');
});

test('a summary has no scores for what did not take place, and no gains without points', async () => {
  reply({ total: 3, quiz: { scorePercent: 70, passed: false }, interactive: { fragments: [] } });
  expect(await finishSession('s')).toMatchObject({
    total: 3,
    points: 0,
    mistakes: [],
    test: null,
    quiz: { scorePct: 70, passed: false },
    interactive: { fragments: [], weakestDueAt: null },
  });
});

test.each([
  ['  Literówka w treści ', 'Literówka w treści'],
  [' ', 'OTHER'],
  [undefined, 'OTHER'],
])('a question is flagged with %j as "%s"', async (comment, reason) => {
  const sent = reply({});
  await flagQuestion({ questionId: 'q', comment });
  expect(sent().body).toEqual({ reason });
});
