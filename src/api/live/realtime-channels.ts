import type { ChannelEvent, ClientFrame, MessageFrame, ServerFrame } from './realtime-socket';

const REMEMBERED_EVENTS = 200;

/** Tells of each event whether it is news: neither a repeat, nor older than what is known of its object. */
function createEventFilter(): (frame: MessageFrame) => boolean {
  const seen = new Set<string>();
  const versions = new Map<string, number>();

  const isRepeated = ({ channel, type, event_id: id }: MessageFrame) => {
    if (!id) return false;
    const key = `${channel}|${type}|${id}`;
    if (seen.has(key)) return true;
    seen.add(key);
    const [oldest] = seen;
    if (seen.size > REMEMBERED_EVENTS && oldest) seen.delete(oldest);
    return false;
  };

  const isOutdated = ({ channel, aggregate_id: id, aggregate_version: version }: MessageFrame) => {
    if (!id || typeof version !== 'number') return false;
    const key = `${channel}|${id}`;
    if (version < (versions.get(key) ?? version)) return true;
    versions.set(key, version);
    return false;
  };

  return (frame) => !isRepeated(frame) && !isOutdated(frame);
}

export type ChannelListener = (event: ChannelEvent) => void;
/** By channel, the number of the last event that was heard; null where nobody knows it. */
export type Heard = ReadonlyMap<string, number | null>;

type ChannelState = {
  listeners: Set<ChannelListener>;
  /** The service has replied for this channel since the socket opened. */
  confirmed: boolean;
  lastSeq?: number;
  /** How far the channel was heard before a pause after which it can't be resumed. */
  heard?: number | null;
};

const tell = ({ listeners }: ChannelState, event: ChannelEvent) =>
  [...listeners].forEach((listener) => listener(event));

/** Who listens to what, and how far each channel was heard. `send` does nothing while there is no connection. */
export function createChannels(send: (frame: ClientFrame) => void, before?: Heard) {
  const channels = new Map<string, ChannelState>();
  const isNews = createEventFilter();

  const sendSubscribe = (name: string, { lastSeq }: ChannelState) =>
    send({ op: 'subscribe', channel: name, ...(lastSeq !== undefined && { since: lastSeq }) });

  return {
    lastSeq: (name: string) => channels.get(name)?.lastSeq,

    heard(): Heard {
      const heard = new Map<string, number | null>();
      for (const [name, known] of channels) {
        const last = known.lastSeq ?? known.heard;
        if (last !== undefined) heard.set(name, last);
      }
      return heard;
    },

    add(name: string, listener: ChannelListener) {
      let known = channels.get(name);
      if (!known) {
        known = { listeners: new Set(), confirmed: false, heard: before?.get(name) };
        channels.set(name, known);
        sendSubscribe(name, known);
      }
      known.listeners.add(listener);
    },

    remove(name: string, listener: ChannelListener) {
      const known = channels.get(name);
      known?.listeners.delete(listener);
      if (known?.listeners.size !== 0) return;
      channels.delete(name);
      send({ op: 'unsubscribe', channel: name });
    },

    /** From now on nothing is heard until a socket opens. */
    pause() {
      for (const known of channels.values()) if (known.lastSeq === undefined) known.heard ??= null;
    },

    /** For a new socket: each channel goes on where it was left. */
    resume() {
      for (const [name, known] of channels) {
        known.confirmed = false;
        sendSubscribe(name, known);
      }
    },

    receive(frame: Extract<ServerFrame, { channel: string }>) {
      const known = channels.get(frame.channel);
      if (!known) return;
      known.confirmed = true;
      switch (frame.op) {
        case 'subscribed': {
          const { heard } = known;
          known.heard = undefined;
          if (typeof frame.seq === 'number') known.lastSeq ??= frame.seq;
          if (heard !== undefined && heard !== frame.seq) tell(known, { kind: 'gap' });
          return;
        }
        case 'gap':
          known.lastSeq = undefined;
          known.heard = undefined;
          return tell(known, { kind: 'gap' });
        case 'message':
          // Before the filters: an event that is dropped has still been received.
          if (typeof frame.seq === 'number') known.lastSeq = Math.max(frame.seq, known.lastSeq ?? frame.seq);
          if (isNews(frame)) tell(known, { kind: 'message', frame });
      }
    },

    /** The service names the forbidden channel, or it is among those that it has not replied for. */
    dropForbidden(reason: string) {
      const isNamed = channels.has(reason);
      for (const [name, known] of channels) {
        if (isNamed ? name !== reason : known.confirmed) continue;
        channels.delete(name);
        tell(known, { kind: 'forbidden' });
      }
    },
  };
}
