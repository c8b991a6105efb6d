import { expect, test, vi } from 'vitest';
import { parseSse, type SseMessage } from './sse';

async function read(...chunks: (string | Uint8Array)[]) {
  const encoder = new TextEncoder();
  const messages: SseMessage[] = [];
  const stream = new ReadableStream<Uint8Array>({
    start(body) {
      for (const chunk of chunks) body.enqueue(typeof chunk === 'string' ? encoder.encode(chunk) : chunk);
      body.close();
    },
  });
  for await (const message of parseSse(stream)) messages.push(message);
  return messages;
}

const letter = new TextEncoder().encode('ż');

test.each([
  ['lines of one message', ['data: a\ndata:b\ndata:  c\n\n'], [{ data: 'a\nb\n c' }]],
  ['a line end cut in two', ['data: a\r', '\ndata: b\r', '\r\n'], [{ data: 'a\nb' }]],
  ['a letter cut in two', ['data: ', letter.slice(0, 1), letter.slice(1), '\r\r'], [{ data: 'ż' }]],
  [
    'an id that holds on',
    ['id: 7\nevent: x\ndata\n\n', 'data: b\n\n'],
    [
      { id: '7', event: 'x', data: '' },
      { id: '7', data: 'b' },
    ],
  ],
  ['no data, comments and unknown fields', ['id: 1\n\n: hi\nretry: 5\n\n'], []],
  ['an end without an empty line', ['data: a\ndata: b\r'], [{ data: 'a\nb' }]],
])('%s', async (_, chunks, messages) => expect(await read(...chunks)).toEqual(messages));

test('a caller that has heard enough closes the stream', async () => {
  const cancel = vi.fn();
  const stream = new ReadableStream({
    start: (body) => body.enqueue(new TextEncoder().encode('data: a\n\n')),
    cancel,
  });
  for await (const { data } of parseSse(stream)) {
    expect(data).toBe('a');
    break;
  }
  expect(cancel).toHaveBeenCalledOnce();
});
