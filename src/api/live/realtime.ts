// The live connection: one socket that carries every channel, and comes back by itself where it left off.
import { onlineManager } from '@tanstack/react-query';
import { backoffDelay } from './backoff';
import { createEventFilter } from './realtime-filter';
import {
  CloseCode,
  type ChannelEvent,
  type ClientFrame,
  type ErrorFrame,
  type MessageFrame,
  type ServerFrame,
} from './realtime-frames';

export type ConnectionState = 'idle' | 'connecting' | 'open' | 'reconnecting' | 'closed' | 'replaced';
type Credentials = { token: string } | { ticket: string };
export type ChannelListener = (event: ChannelEvent) => void;

type RealtimeSocket = Pick<WebSocket, 'addEventListener' | 'send' | 'close' | 'readyState'>;

type Timer = ReturnType<typeof setTimeout>;
type Timers = { start: (run: () => void, ms: number) => Timer; cancel: (timer: Timer) => void };

export type RealtimeOptions = {
  /** An address of the scheme ws or wss, or a path on the page's own host. */
  url: string;
  credentials: () => Credentials | null | Promise<Credentials | null>;
  /** Called when the server no longer accepts the credentials. */
  refreshCredentials?: () => unknown;
  deviceId?: string;
  createSocket?: (url: string) => RealtimeSocket;
  onStateChange?: (state: ConnectionState) => void;
  onFrameError?: (frame: ErrorFrame) => void;
  timers?: Timers;
  random?: () => number;
};

type ChannelState = {
  listeners: Set<ChannelListener>;
  /** The server has answered for this channel since the socket opened. */
  confirmed: boolean;
  lastSeq?: number;
};

const HEARTBEAT_MS = 25_000;
/** The state of a socket that is neither open nor closed yet. */
const CONNECTING = 0;

function openSocket(url: string): RealtimeSocket {
  if (/^wss?:/.test(url)) return new WebSocket(url);
  const page = globalThis.location as Location | undefined;
  return new WebSocket(`${page?.protocol === 'http:' ? 'ws:' : 'wss:'}//${page?.host ?? ''}${url}`);
}

const platformTimers: Timers = { start: (run, ms) => setTimeout(run, ms), cancel: (timer) => clearTimeout(timer) };

export class RealtimeClient {
  private readonly options: RealtimeOptions;
  private readonly timers: Timers;
  private readonly channels = new Map<string, ChannelState>();
  private readonly isNews = createEventFilter();
  private readonly stopWatchingOnline: () => void;
  private socket: RealtimeSocket | null = null;
  private state: ConnectionState = 'idle';
  private attempt = 0;
  private heartbeatMs = HEARTBEAT_MS;
  private watchdog?: Timer;
  private reconnectTimer?: Timer;
  private stopped = false;

  constructor(options: RealtimeOptions) {
    this.options = options;
    this.timers = options.timers ?? platformTimers;
    this.stopWatchingOnline = onlineManager.subscribe((online) => {
      if (online) this.reconnectNow();
    });
  }

  get connectionState() {
    return this.state;
  }

  lastSeq(channel: string) {
    return this.channels.get(channel)?.lastSeq;
  }

  /** Cuts a wait between two attempts short. */
  reconnectNow() {
    if (this.stopped || this.state !== 'reconnecting' || this.reconnectTimer === undefined) return;
    this.clearTimers();
    this.attempt = 0;
    void this.connect();
  }

  /** The first subscription opens the connection. Gives back the function that ends this one. */
  subscribe(channel: string, listener: ChannelListener): () => void {
    let known = this.channels.get(channel);
    if (!known) {
      known = { listeners: new Set(), confirmed: false };
      this.channels.set(channel, known);
      if (this.state === 'open') this.sendSubscribe(channel, known);
    }
    known.listeners.add(listener);
    if (this.state === 'idle') void this.connect();
    return () => this.unsubscribe(channel, listener);
  }

  unsubscribe(channel: string, listener: ChannelListener) {
    const known = this.channels.get(channel);
    known?.listeners.delete(listener);
    if (known?.listeners.size !== 0) return;
    this.channels.delete(channel);
    if (this.state === 'open') this.send({ op: 'unsubscribe', channel });
  }

  /** Ends the connection for good. */
  close() {
    this.stopped = true;
    this.stopWatchingOnline();
    this.clearTimers();
    this.dropSocket(CloseCode.normal);
    this.setState('closed');
  }

  private async connect() {
    if (this.stopped) return;
    this.setState(this.attempt === 0 ? 'connecting' : 'reconnecting');
    // Offline, a browser would tell of the failure in its console, with the address and so with the token.
    const credentials = onlineManager.isOnline() ? await this.askCredentials() : null;
    if (this.stopped) return;
    if (!credentials) return this.scheduleReconnect();

    const socket = (this.options.createSocket ?? openSocket)(this.addressWith(credentials));
    this.socket = socket;
    socket.addEventListener('open', () => {
      if (socket === this.socket) this.handleOpen();
      else socket.close(CloseCode.normal);
    });
    socket.addEventListener('message', ({ data }) => {
      if (socket === this.socket && typeof data === 'string') this.handleFrame(data);
    });
    socket.addEventListener('close', ({ code, reason }) => {
      if (socket !== this.socket) return;
      this.socket = null;
      this.handleClose(code, reason);
    });
  }

  private async askCredentials() {
    try {
      return await this.options.credentials();
    } catch {
      return null;
    }
  }

  /** The address holds the credentials: it must never reach a log. */
  private addressWith(credentials: Credentials): string {
    const { url, deviceId } = this.options;
    const [path = '', given] = url.split('?');
    const params = new URLSearchParams(given);
    for (const [name, value] of Object.entries({ ...credentials, ...(deviceId && { deviceId }) }))
      params.set(name, value);
    return `${path}?${params}`;
  }

  private handleOpen() {
    this.attempt = 0;
    this.setState('open');
    for (const [channel, known] of this.channels) {
      known.confirmed = false;
      this.sendSubscribe(channel, known);
    }
    this.armWatchdog();
  }

  private handleFrame(text: string) {
    let frame: ServerFrame | null;
    try {
      frame = JSON.parse(text);
    } catch {
      return;
    }
    this.armWatchdog();
    switch (frame?.op) {
      case 'hello':
        this.heartbeatMs = frame.heartbeat_ms || HEARTBEAT_MS;
        return this.armWatchdog();
      case 'ping':
        return this.send({ op: 'pong' });
      case 'error':
        return this.options.onFrameError?.(frame);
      case 'message':
        return this.handleMessage(frame);
      case 'subscribed':
      case 'gap': {
        const known = this.channels.get(frame.channel);
        if (!known) return;
        known.confirmed = true;
        if (frame.op === 'subscribed') {
          if (typeof frame.seq === 'number') known.lastSeq ??= frame.seq;
          return;
        }
        known.lastSeq = undefined;
        this.emit(known, { kind: 'gap' });
      }
    }
  }

  private handleMessage(frame: MessageFrame) {
    const known = this.channels.get(frame.channel);
    if (!known) return;
    known.confirmed = true;
    // Before the filters: an event that is dropped has still been received.
    if (typeof frame.seq === 'number') known.lastSeq = Math.max(frame.seq, known.lastSeq ?? frame.seq);
    if (this.isNews(frame)) this.emit(known, { kind: 'message', frame });
  }

  private handleClose(code: number, reason = '') {
    this.clearTimers();
    if (this.stopped || code === CloseCode.normal) return this.setState('closed');
    if (code === CloseCode.replaced) return this.setState('replaced');
    if (code === CloseCode.forbidden) this.dropForbidden(reason);
    if (code === CloseCode.unauthorized) void this.renewCredentials();
    else this.scheduleReconnect();
  }

  private async renewCredentials() {
    try {
      await this.options.refreshCredentials?.();
    } catch {
      // The next attempt asks for credentials again.
    }
    this.scheduleReconnect();
  }

  /** The server names the forbidden channel, or it is among those that it has not answered for. */
  private dropForbidden(reason: string) {
    const named = this.channels.has(reason);
    for (const [channel, known] of this.channels) {
      if (named ? channel !== reason : known.confirmed) continue;
      this.channels.delete(channel);
      this.emit(known, { kind: 'forbidden' });
    }
  }

  private scheduleReconnect() {
    if (this.stopped) return;
    this.setState('reconnecting');
    const delay = backoffDelay(this.attempt, this.options.random ?? Math.random);
    this.attempt++;
    this.reconnectTimer = this.timers.start(() => {
      this.reconnectTimer = undefined;
      void this.connect();
    }, delay);
  }

  /** A connection can die without a word. Twice the server's heartbeat without any frame means that it did. */
  private armWatchdog() {
    if (this.watchdog !== undefined) this.timers.cancel(this.watchdog);
    const { socket } = this;
    this.watchdog = this.timers.start(() => {
      if (!socket || socket !== this.socket) return;
      this.dropSocket(CloseCode.heartbeatTimeout);
      this.handleClose(CloseCode.heartbeatTimeout);
    }, 2 * this.heartbeatMs);
  }

  private dropSocket(code: number) {
    const { socket } = this;
    // First of all, so that its own close event finds it gone.
    this.socket = null;
    // A browser writes the address of a socket that is closed this early to its console. It closes when it opens.
    if (socket?.readyState !== CONNECTING) socket?.close(code);
  }

  private clearTimers() {
    if (this.watchdog !== undefined) this.timers.cancel(this.watchdog);
    if (this.reconnectTimer !== undefined) this.timers.cancel(this.reconnectTimer);
    this.watchdog = undefined;
    this.reconnectTimer = undefined;
  }

  private sendSubscribe(channel: string, { lastSeq }: ChannelState) {
    this.send({ op: 'subscribe', channel, ...(lastSeq !== undefined && { since: lastSeq }) });
  }

  private send(frame: ClientFrame) {
    this.socket?.send(JSON.stringify(frame));
  }

  private emit({ listeners }: ChannelState, event: ChannelEvent) {
    [...listeners].forEach((listener) => listener(event));
  }

  private setState(state: ConnectionState) {
    if (state === this.state) return;
    this.state = state;
    this.options.onStateChange?.(state);
  }
}
