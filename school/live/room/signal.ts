// The messages of the call SDK, as they go over the socket.

import { SignalRequest, SignalResponse } from '@livekit/protocol';
import type { WebSocket } from 'ws';

type Response = SignalResponse['message'];
type Request = SignalRequest['message'];
type ValueOf<Message, Kind> = Extract<Message, { case: Kind }> extends { value: infer Value } ? Value : never;

export type Send = <Kind extends NonNullable<Response['case']>>(kind: Kind, value: ValueOf<Response, Kind>) => void;
export type Handlers = { [Kind in NonNullable<Request['case']>]?: (value: ValueOf<Request, Kind>) => unknown };

export const sender =
  (socket: WebSocket): Send =>
  (kind, value) => {
    const response = new SignalResponse({ message: { case: kind, value } as Response });
    if (socket.readyState === socket.OPEN) socket.send(response.toBinary());
  };

export function listen(socket: WebSocket, handlers: Handlers) {
  socket.on('message', async (data) => {
    try {
      const { message } = SignalRequest.fromBinary(new Uint8Array(data as Buffer));
      const handle = message.case && (handlers[message.case] as ((value: unknown) => unknown) | undefined);
      await handle?.(message.value);
    } catch {
      // What a connection says after its end has nobody left to hear it; what is no message says nothing.
    }
  });
}
