// The live connection: who may hear which channel, and how it is kept open.
import type { Server } from 'node:http';
import { WebSocketServer, type WebSocket } from 'ws';
import type { ClientFrame, CloseCode, ServerFrame } from '../src/api/realtime-frames.ts';
import { listen } from './kit/live.ts';
import { isStaff, users, type AccountName } from './people.ts';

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
  socket.on('message', (data, binary) => {
    if (binary) return socket.close(codes.binaryFrame);
    const frame = JSON.parse((data as Buffer).toString()) as ClientFrame;
    if (frame.op === 'pong') answered = true;
    if (frame.op === 'subscribe' && !mayHear(account, frame.channel))
      return socket.close(codes.forbidden, frame.channel);
    if (frame.op === 'subscribe' || frame.op === 'unsubscribe') stops.get(frame.channel)?.();
    if (frame.op === 'subscribe') stops.set(frame.channel, listen(frame.channel, frame.since, send));
  });
  send({ op: 'hello', heartbeat_ms: HEARTBEAT_MS });
}

export function openSockets(server: Server, accountOf: (token: string) => Promise<AccountName | undefined>) {
  const sockets = new WebSocketServer({ server, path: '/ws' });
  sockets.on('connection', async (socket, request) => {
    // A browser can't send the school's header here, nor read the status of a refused connection:
    // the token alone decides, and a refusal is a close code.
    const token = new URL(request.url ?? '/', 'http://school').searchParams.get('token') ?? '';
    const account = await accountOf(token);
    if (account) serve(socket, account);
    else socket.close(codes.unauthorized);
  });

  /** Closes every connection with this code, or cuts it off without one. */
  return function drop(code?: number, reason?: string) {
    for (const socket of sockets.clients) {
      if (code === undefined) socket.terminate();
      else socket.close(code, reason);
    }
  };
}
