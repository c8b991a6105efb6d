// The live connection: who may hear which channel, and how it is kept open.

import type { Server } from 'node:http';
import { WebSocketServer, type WebSocket } from 'ws';
import type { ClientFrame, CloseCode, ServerFrame } from '#/api/live/realtime-socket.ts';
import { listen } from '../base/events.ts';
import { addressOf } from '../base/request.ts';
import { ROOM_PATH } from '../live/room/server.ts';
import { isStaff, users, type AccountName } from '../people/people.ts';

const HEARTBEAT_MS = 25_000;
const codes: Pick<typeof CloseCode, 'binaryFrame' | 'unauthorized' | 'forbidden'> = {
  binaryFrame: 1003,
  unauthorized: 4401,
  forbidden: 4403,
};

const mayHear = (account: AccountName, channel: string) =>
  users.some(
    (one) =>
      one.account === account &&
      (channel === `user:${one.id}` || (channel === `tenant:${one.school.id}` && isStaff(one))),
  );

/** A refusal names the channel, and a close has room for so many bytes. */
const LONGEST_CHANNEL = 123;
const isChannel = (name: unknown) => typeof name === 'string' && Buffer.byteLength(name) <= LONGEST_CHANNEL;

function read(text: string): ClientFrame | null {
  try {
    const frame = JSON.parse(text) as ClientFrame;
    if (frame.op === 'pong') return frame;
    return ['subscribe', 'unsubscribe'].includes(frame.op) && isChannel(frame.channel) ? frame : null;
  } catch {
    return null;
  }
}

function serve(socket: WebSocket, account: AccountName) {
  const stops = new Map<string, () => void>();
  const send = (frame: ServerFrame) => socket.send(JSON.stringify(frame));

  let answered = true;
  const heartbeat = setInterval(() => {
    if (!answered) return socket.terminate();
    answered = false;
    send({ op: 'ping' });
  }, HEARTBEAT_MS);

  socket.on('close', () => {
    clearInterval(heartbeat);
    stops.forEach((stop) => stop());
  });
  socket.on('error', () => socket.terminate());
  socket.on('message', (data, binary) => {
    if (binary) return socket.close(codes.binaryFrame);
    const frame = read((data as Buffer).toString());
    if (!frame) return send({ op: 'error', code: 'bad_frame' });
    if (frame.op === 'pong') {
      answered = true;
      return;
    }
    stops.get(frame.channel)?.();
    if (frame.op === 'unsubscribe') return;
    if (!mayHear(account, frame.channel)) return socket.close(codes.forbidden, frame.channel);
    stops.set(frame.channel, listen(frame.channel, frame.since, send));
  });
  send({ op: 'hello', heartbeat_ms: HEARTBEAT_MS });
}

export function openSockets(server: Server, accountOf: (token: string) => Promise<AccountName | undefined>) {
  const sockets = new WebSocketServer({ noServer: true });
  server.on('upgrade', async (request, connection, head) => {
    const { pathname, searchParams } = addressOf(request);
    if (pathname === ROOM_PATH) return;
    if (pathname !== '/ws') return connection.destroy();
    // Until the socket stands, nobody else listens for a connection that breaks.
    connection.on('error', () => connection.destroy());
    // A browser can't send the school's header here, nor read the status of a refused connection:
    // the token alone decides, and a refusal is a close code.
    const account = await accountOf(searchParams.get('token') ?? '');
    sockets.handleUpgrade(request, connection, head, (socket) => {
      if (account) serve(socket, account);
      else socket.close(codes.unauthorized);
    });
  });

  /** Closes every connection with this code, or cuts it off without one. */
  return function drop(code?: number, reason?: string) {
    for (const socket of sockets.clients) {
      if (code === undefined) socket.terminate();
      else socket.close(code, reason);
    }
  };
}
