// The live connection: one socket that carries every channel, and comes back by itself where it left off.

import { onlineManager } from '@tanstack/react-query';
import { backoffDelay } from './backoff';
import { createChannels, type ChannelListener, type Heard } from './realtime-channels';
import {
  CloseCode,
  addressWith,
  closeSocket,
  openSocket,
  type ClientFrame,
  type ErrorFrame,
  type ServerFrame,
  type Credentials,
  type RealtimeSocket,
} from './realtime-socket';

export type ConnectionState = 'idle' | 'connecting' | 'open' | 'reconnecting' | 'closed' | 'replaced';

type Timer = ReturnType<typeof setTimeout>;
type Timers = { start: (run: () => void, ms: number) => Timer; cancel: (timer: Timer) => void };

export type RealtimeOptions = {
  /** An address of the scheme ws or wss, or a path on the page's own host. */
  url: string;
  credentials: () => Credentials | null | Promise<Credentials | null>;
  /** Called when the service no longer accepts the credentials. */
  refreshCredentials?: () => unknown;
  deviceId?: string;
  /** Of the connection whose place this one takes. */
  heard?: Heard;
  createSocket?: (url: string) => RealtimeSocket;
  onStateChange?: (state: ConnectionState) => void;
  onFrameError?: (frame: ErrorFrame) => void;
  timers?: Timers;
  random?: () => number;
};

const HEARTBEAT_MS = 25_000;

const platformTimers: Timers = { start: (run, ms) => setTimeout(run, ms), cancel: (timer) => clearTimeout(timer) };

export class RealtimeClient {
  private readonly options: RealtimeOptions;
  private readonly timers: Timers;
  private readonly channels: ReturnType<typeof createChannels>;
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
    this.channels = createChannels((frame) => this.send(frame), options.heard);
    this.timers = options.timers ?? platformTimers;
    this.stopWatchingOnline = onlineManager.subscribe((online) => {
      if (online) this.reconnectNow();
    });
  }

  get connectionState() {
    return this.state;
  }

  lastSeq(channel: string) {
    return this.channels.lastSeq(channel);
  }

  /** For the connection that takes the place of this one. */
  get heard() {
    return this.channels.heard();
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
    this.channels.add(channel, listener);
    if (this.state === 'idle') void this.connect();
    return () => this.unsubscribe(channel, listener);
  }

  unsubscribe(channel: string, listener: ChannelListener) {
    this.channels.remove(channel, listener);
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

    const { url, deviceId, createSocket = openSocket } = this.options;
    const socket = createSocket(addressWith(credentials, url, deviceId));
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

  private handleOpen() {
    this.attempt = 0;
    this.setState('open');
    this.channels.resume();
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
      case 'subscribed':
      case 'gap':
        return this.channels.receive(frame);
      case undefined:
      // What a newer service says beside these is for newer apps.
      default:
    }
  }

  private handleClose(code: number, reason = '') {
    this.clearTimers();
    if (this.stopped || code === CloseCode.normal) return this.setState('closed');
    if (code === CloseCode.replaced) return this.setState('replaced');
    if (code === CloseCode.forbidden) this.channels.dropForbidden(reason);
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

  private scheduleReconnect() {
    if (this.stopped) return;
    this.setState('reconnecting');
    this.channels.pause();
    const delay = backoffDelay(this.attempt, this.options.random ?? Math.random);
    this.attempt++;
    this.reconnectTimer = this.timers.start(() => {
      this.reconnectTimer = undefined;
      void this.connect();
    }, delay);
  }

  /** A connection can die without a word. Twice the service's heartbeat without any frame means that it did. */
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
    closeSocket(socket, code);
  }

  private clearTimers() {
    if (this.watchdog !== undefined) this.timers.cancel(this.watchdog);
    if (this.reconnectTimer !== undefined) this.timers.cancel(this.reconnectTimer);
    this.watchdog = undefined;
    this.reconnectTimer = undefined;
  }

  private send(frame: ClientFrame) {
    if (this.state === 'open') this.socket?.send(JSON.stringify(frame));
  }

  private setState(state: ConnectionState) {
    if (state === this.state) return;
    this.state = state;
    this.options.onStateChange?.(state);
  }
}
