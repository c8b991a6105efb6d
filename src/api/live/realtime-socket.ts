// One socket of the live connection. Its address holds the credentials: it must never reach a log.

export type Credentials = { token: string } | { ticket: string };
export type RealtimeSocket = Pick<WebSocket, 'addEventListener' | 'send' | 'close' | 'readyState'>;

export function addressWith(credentials: Credentials, url: string, deviceId?: string): string {
  const [path = '', given] = url.split('?');
  const params = new URLSearchParams(given);
  for (const [name, value] of Object.entries({ ...credentials, ...(deviceId && { deviceId }) }))
    params.set(name, value);
  return `${path}?${params}`;
}

export function openSocket(url: string): RealtimeSocket {
  if (/^wss?:/.test(url)) return new WebSocket(url);
  const page = globalThis.location as Location | undefined;
  return new WebSocket(`${page?.protocol === 'http:' ? 'ws:' : 'wss:'}//${page?.host ?? ''}${url}`);
}

/** The state of a socket that is neither open nor closed yet. */
const CONNECTING = 0;

/** A browser writes the address of a socket that is closed too early to its console. That one is closed when it opens. */
export function closeSocket(socket: RealtimeSocket | null, code: number) {
  if (socket?.readyState !== CONNECTING) socket?.close(code);
}
