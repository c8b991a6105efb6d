type SocketWithHeaders = new (
  url: string,
  protocols: undefined,
  options: { headers: Record<string, string> },
) => WebSocket;

/** The headers go out on the phone only: a browser has no way to send them. */
export const openSocketWithHeaders = (url: string, headers: Record<string, string>): WebSocket =>
  new (WebSocket as unknown as SocketWithHeaders)(url, undefined, { headers });
