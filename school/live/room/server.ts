// The address of the lessons' rooms.

import type { Server } from 'node:http';
import { Hono } from 'hono';
import { WebSocketServer } from 'ws';
import { addressOf } from '../../base/request.ts';
import { join } from './join.ts';
import { guestOf } from './pass.ts';
import { cutOff } from './rooms.ts';

export const ROOM_PATH = '/rtc';

let closedUntil = 0;

/** For tests: everybody in a room is cut off, and nobody comes in for so long. */
export function cutRooms(forMs = 0) {
  closedUntil = Date.now() + forMs;
  cutOff();
}

export function openRooms(server: Server) {
  const sockets = new WebSocketServer({ noServer: true });
  server.on('upgrade', (request, connection, head) => {
    const { pathname, searchParams } = addressOf(request);
    if (pathname !== ROOM_PATH) return;
    const guest = guestOf(searchParams.get('access_token') ?? '');
    if (!guest || Date.now() < closedUntil) return connection.destroy();
    sockets.handleUpgrade(request, connection, head, (socket) =>
      join(socket, guest, searchParams.get('reconnect') === '1'),
    );
  });
}

/** The SDK first asks for a newer kind of room at "/rtc/v1", and takes a 404 as a hint to use this one. */
export const roomRoutes = new Hono().all(`${ROOM_PATH}/*`, (c) =>
  c.text('', c.req.path.includes('/v1') ? 404 : 200, { 'Access-Control-Allow-Origin': '*' }),
);
