// The log of what clients sent, for tests to look at.

import type { IncomingMessage } from 'node:http';
import { addressOf } from '../base/request.ts';
import { onReset } from '../base/state.ts';

const KEPT_REQUESTS = 2000;

type Received = { method: string; url: URL; headers: IncomingMessage['headers']; body: Buffer[] };

type LoggedRequest = {
  method: string;
  /** As the app names it, without "/api/v1". */
  path: string;
  query: Record<string, string>;
  headers: IncomingMessage['headers'];
  /** JSON as it is, forms as a record; of a file its name, type and size. */
  body: unknown;
};

let received: Received[] = [];
onReset(() => {
  received = [];
});

export const shortPath = (path: string) => path.replace(/^\/api\/v1(?=\/)/, '');

/** Notes a request, and its body as it comes in, without taking it from whoever reads it. */
export function logRequest(request: IncomingMessage) {
  const entry: Received = {
    method: request.method ?? 'GET',
    url: addressOf(request),
    headers: request.headers,
    body: [],
  };
  const push = request.push.bind(request);
  request.push = (chunk: Buffer | null, encoding) => {
    if (chunk) entry.body.push(chunk);
    return push(chunk, encoding);
  };
  received.push(entry);
  if (received.length > KEPT_REQUESTS) received.shift();
}

async function readable({ headers, body }: Received): Promise<unknown> {
  const type = headers['content-type'] ?? '';
  const content = new Response(Buffer.concat(body), { headers: { 'Content-Type': type } });
  if (body.length === 0) return null;
  if (type.includes('json')) return content.json();
  if (!type.includes('form')) return content.text();
  // The types here are React Native's, the form is Node's.
  const form = (await content.formData()) as unknown as Iterable<[string, string | File]>;
  return Object.fromEntries(
    [...form].map(([name, value]) => [
      name,
      typeof value === 'string' ? value : { name: value.name, type: value.type, size: value.size },
    ]),
  );
}

/** What was received since the last reset, oldest first; of one path and method when they are named. */
export async function requests(path?: string, method?: string): Promise<LoggedRequest[]> {
  const wanted = received
    .filter(({ url }) => path === undefined || shortPath(url.pathname) === path)
    .filter((one) => method === undefined || one.method === method);
  return Promise.all(
    wanted.map(async (entry) => ({
      method: entry.method,
      path: shortPath(entry.url.pathname),
      query: Object.fromEntries(entry.url.searchParams),
      headers: entry.headers,
      body: await readable(entry).catch(() => Buffer.concat(entry.body).toString()),
    })),
  );
}
