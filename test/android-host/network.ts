// The phone's network: Node's own, which can be cut.

import { WebSocket } from 'ws';

type Give = (topic: string, body: object) => void;
export type Answer = (id: number, work: Promise<unknown>) => void;

const NO_NETWORK = 'Unable to resolve host: No address associated with hostname';

export function createNetwork(give: Give) {
  let connected = true;
  const requests = new Map<number, AbortController>();
  const sockets = new Map<number, WebSocket>();

  async function request({ request: id, url, method, headers, body, redirect }: any) {
    if (!connected) throw new Error(NO_NETWORK);
    const stop = new AbortController();
    requests.set(id, stop);
    const reply = await fetch(url, {
      method,
      headers,
      redirect,
      body: body === null ? undefined : Buffer.from(body, 'latin1'),
      signal: stop.signal,
    });
    const receive = async () => {
      for await (const part of reply.body ?? [])
        give('response-data', { request: id, data: Buffer.from(part).toString('latin1') });
    };
    setImmediate(() =>
      receive().then(
        () => give('response-end', { request: id }),
        (error: Error) => give('response-end', { request: id, error: error.message }),
      ),
    );
    const { status, statusText, redirected } = reply;
    return { status, statusText, redirected, url: reply.url, headers: [...reply.headers] };
  }

  async function upload({ url, httpMethod, headers, fieldName, parameters, name, mimeType, content }: any) {
    if (!connected) throw new Error(NO_NETWORK);
    const body = new FormData();
    for (const [field, value] of Object.entries<string>(parameters ?? {})) body.append(field, value);
    body.append(fieldName, new File([Buffer.from(content, 'latin1')], name, { type: mimeType }));
    const reply = await fetch(url, { method: httpMethod, headers, body });
    return { status: reply.status, body: await reply.text(), headers: Object.fromEntries(reply.headers) };
  }

  async function download({ url, headers }: any) {
    if (!connected) throw new Error(NO_NETWORK);
    const reply = await fetch(url, { headers });
    return { status: reply.status, content: Buffer.from(await reply.arrayBuffer()).toString('latin1') };
  }

  function openSocket({ id, url, protocols, headers }: any) {
    const tell = (event: string, body: object) => give('event', { event, body: { id, ...body } });
    // Nobody can listen before the app has its socket.
    if (!connected) return void setImmediate(tell, 'websocketFailed', { message: NO_NETWORK });
    const socket = new WebSocket(url, protocols ?? [], { headers });
    sockets.set(id, socket);
    socket.on('open', () => tell('websocketOpen', { protocol: socket.protocol }));
    socket.on('message', (data: Buffer, isBinary) =>
      tell('websocketMessage', {
        type: isBinary ? 'binary' : 'text',
        data: data.toString(isBinary ? 'base64' : 'utf8'),
      }),
    );
    socket.on('close', (code, reason) => tell('websocketClosed', { code, reason: String(reason) }));
    socket.on('error', (error) => tell('websocketFailed', { message: error.message }));
  }

  const close = () => {
    requests.forEach((one) => one.abort());
    sockets.forEach((one) => one.terminate());
  };

  return {
    topics: (answer: Answer) => ({
      request: (message: any) => answer(message.id, request(message)),
      upload: (message: any) => answer(message.id, upload(message)),
      download: (message: any) => answer(message.id, download(message)),
      'cancel-request': ({ request: id }: any) => requests.get(id)?.abort(),
      'open-socket': openSocket,
      'send-socket': ({ id, text, base64 }: any) => sockets.get(id)?.send(text ?? Buffer.from(base64, 'base64')),
      'close-socket': ({ id, code, reason }: any) => sockets.get(id)?.close(code, reason),
    }),
    connect: (on: boolean) => {
      connected = on;
      if (!on) close();
    },
  };
}
