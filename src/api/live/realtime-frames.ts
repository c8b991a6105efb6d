// What travels over the live connection.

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
