/*
 * Checks how replies of the service become an ApiProblem, how a raw body is parsed, and how
 * problemCode finds the name of a refusal. Replies are real Response objects, so headers and
 * status text are read as in the app.
 */
import { expect, test } from 'vitest';
import { ApiError, parseBody, problemCode, problemFromResponse } from './problems';

const reply = (body: string, status: number, type = 'application/problem+json', statusText = '') =>
  problemFromResponse(new Response(body, { status, statusText, headers: { 'Content-Type': type } }));

test('a problem document is kept whole and knows its own kind', async () => {
  const type = 'urn:pelvan:error:time_conflict';
  // The status is a string here, so the number of the response replaces it, while the unknown
  // field a is kept.
  const conflict = await reply(
    JSON.stringify({ type, title: 'Conflict', status: '409', detail: 'Zajęte.', a: 1 }),
    409,
  );
  expect(conflict.problem).toEqual({ type, title: 'Conflict', status: 409, detail: 'Zajęte.', a: 1 });
  expect(conflict.message).toBe('Zajęte.');
  // A short name must follow a colon or slash in the type; before "conflict" stands an underscore.
  expect([conflict.is('time_conflict'), conflict.is(type), conflict.is('conflict')]).toEqual([true, true, false]);
});

test.each([
  ['<h1>Down</h1>', 503, 'text/html', 'Service Unavailable', 'about:blank', 'Service Unavailable'],
  ['{"title":7}', 500, 'application/json', '', 'about:blank', 'HTTP 500'],
  ['{broken', 426, 'application/json', '', 'urn:pelvan:error:upgrade_required', 'HTTP 426'],
])('%s without a problem document still becomes a problem', async (body, status, contentType, text, type, title) => {
  expect((await reply(body, status, contentType, text)).problem).toEqual({ type, title, status });
});

test('a body is JSON, text or nothing', () => {
  expect(['{"a":1}', '<p>', ''].map(parseBody)).toEqual([{ a: 1 }, '<p>', null]);
});

// By default the detail goes before the code, but only if it has the form of a code: "Too long."
// has a capital, a space and a full stop, so the code is taken. One letter is too short for that
// form.
test.each([
  [
    'its detail, whatever the code says',
    { detail: 'pin_limit_reached', code: 'message_not_found' },
    'pin_limit_reached',
  ],
  ['its code, beside a sentence', { detail: 'Too long.', code: 'message_body_too_long' }, 'message_body_too_long'],
  ['nothing of one letter', { detail: 'x', code: 'y' }, null],
  ['no body', null, null],
])('a refusal is named by %s', (_, body, code) =>
  expect(problemCode(new ApiError('Server says no', 409, body))).toBe(code),
);
