// One socket of the live connection, and what travels over it.

/** One event of a channel. */
export type MessageFrame = {
  op: 'message';
  channel: string;
  /** Rises within a channel; the connection resumes from it. */
  seq?: number;
  type: string;
  event_id?: string;
  /** The object that the event is about, and that object's version after the change. */
  aggregate_id?: string;
  aggregate_version?: number;
  payload: Record<string, unknown>;
};

export type ErrorFrame = { op: 'error'; [field: string]: unknown };

export type ServerFrame =
  | { op: 'hello'; heartbeat_ms?: number }
  | { op: 'ping' }
  | { op: 'subscribed'; channel: string; seq?: number }
  | { op: 'gap'; channel: string }
  | MessageFrame
  | ErrorFrame;

export type ClientFrame =
  | { op: 'subscribe'; channel: string; since?: number }
  | { op: 'unsubscribe'; channel: string }
  | { op: 'pong' };

export const CloseCode = {
  normal: 1000,
  goingAway: 1001,
  binaryFrame: 1003,
  backpressure: 1013,
  unauthorized: 4401,
  forbidden: 4403,
  heartbeatTimeout: 4408,
  replaced: 4409,
} as const;

/** What a listener of a channel is told. */
export type ChannelEvent =
  /** Events may have been missed. */
  { kind: 'gap' } | { kind: 'message'; frame: MessageFrame } | { kind: 'forbidden' };

export type Credentials = { token: string } | { ticket: string };
export type RealtimeSocket = Pick<WebSocket, 'addEventListener' | 'send' | 'close' | 'readyState'>;

/** The address holds the credentials: it must never reach a log. */
export function addressWith(credentials: Credentials, url: string, deviceId?: string): string {
  const [path = '', given] = url.split('?');
  const params = new URLSearchParams(given);
  for (const [name, value] of Object.entries({ ...credentials, ...(deviceId && { deviceId }) }))
    params.set(name, value);
  return `${path}?${params}`;
}

/** A path alone is one on the page's own host. */
export function openSocket(url: string): RealtimeSocket {
  if (/^wss?:/.test(url)) return new WebSocket(url);
  const page = globalThis.location as Location | undefined;
  return new WebSocket(`${page?.protocol === 'http:' ? 'ws:' : 'wss:'}//${page?.host ?? ''}${url}`);
}

/** The state of a socket that is neither open nor closed yet. */
const CONNECTING = 0;

/**
 * A browser writes the address of a socket that is closed too early to its console. That one is closed when it opens.
 */
export function closeSocket(socket: RealtimeSocket | null, code: number) {
  if (socket?.readyState !== CONNECTING) socket?.close(code);
}
