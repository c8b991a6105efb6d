// Each person has two connections to the school: one for what they send, one for what they get.

import { createRequire } from 'node:module';
import { SessionDescription, SignalTarget, TrickleRequest } from '@livekit/protocol';
import type { Send } from './signal.ts';

type Rtc = Pick<typeof globalThis, 'RTCPeerConnection' | 'MediaStream'>;

/** Null on a machine that the package has no binary for. It is large, so it is read when the first room opens. */
export function loadRtc(): Rtc | null {
  try {
    return createRequire(import.meta.url)('@roamhq/wrtc') as Rtc;
  } catch {
    return null;
  }
}

const WELCOME_MS = 200;

function createConnection({ RTCPeerConnection }: Rtc, target: SignalTarget, send: Send) {
  const connection = new RTCPeerConnection({});
  connection.addEventListener('icecandidate', ({ candidate }) => {
    if (candidate) send('trickle', new TrickleRequest({ candidateInit: JSON.stringify(candidate), target }));
  });
  // Candidates may come before the description that they belong to.
  const early: RTCIceCandidateInit[] = [];
  return {
    connection,
    describe: async (type: 'offer' | 'answer', sdp: string) => {
      await connection.setRemoteDescription({ type, sdp });
      for (const candidate of early.splice(0)) await connection.addIceCandidate(candidate);
    },
    addCandidate: async (candidate: RTCIceCandidateInit) => {
      if (connection.remoteDescription) await connection.addIceCandidate(candidate);
      else early.push(candidate);
    },
  };
}

/** What a person sends. */
export function createIncoming(rtc: Rtc, send: Send, onTrack: (track: MediaStreamTrack) => void) {
  const { connection, describe, addCandidate } = createConnection(rtc, SignalTarget.PUBLISHER, send);
  connection.addEventListener('track', ({ track }) => onTrack(track));
  return {
    addCandidate,
    answer: async ({ sdp, id }: SessionDescription) => {
      await describe('offer', sdp);
      const answer = await connection.createAnswer();
      await connection.setLocalDescription(answer);
      send('answer', new SessionDescription({ type: 'answer', sdp: answer.sdp, id }));
    },
    close: () => connection.close(),
  };
}

/** What a person gets from the others. */
export function createOutgoing(rtc: Rtc, send: Send) {
  const { connection, describe, addCandidate } = createConnection(rtc, SignalTarget.SUBSCRIBER, send);
  // The SDK finds out whose track it is by the name of its stream.
  const streams = new Map<string, string>();
  let isOffering = true;
  let isOutOfDate = false;

  async function renew() {
    isOutOfDate = isOffering;
    if (isOffering) return;
    isOffering = true;
    // Whoever comes gets all that the others send in one offer.
    await Promise.resolve();
    isOutOfDate = false;
    const description = await connection.createOffer();
    await connection.setLocalDescription(description);
    const sdp = (description.sdp ?? '').replace(/(msid:)\S+ (\S+)/g, (line, key: string, id: string) =>
      streams.has(id) ? `${key}${streams.get(id)} ${id}` : line,
    );
    send('offer', new SessionDescription({ type: 'offer', sdp }));
  }
  /** What has changed for somebody who left meanwhile is of no use to them. */
  const offer = () => renew().catch(() => {});
  // The SDK overhears an offer that comes while it still takes in the welcome.
  setTimeout(() => {
    isOffering = false;
    void offer();
  }, WELCOME_MS);
  // Without a channel there is nothing to connect for somebody who is alone.
  connection.createDataChannel('_reliable');

  return {
    addCandidate,
    accept: async ({ sdp }: SessionDescription) => {
      await describe('answer', sdp);
      isOffering = false;
      if (isOutOfDate) await offer();
    },
    /** Passes a track on, under the name of its stream; gives what takes it away again. */
    add: (track: MediaStreamTrack, stream: string) => {
      streams.set(track.id, stream);
      const passedOn = connection.addTrack(track, new rtc.MediaStream([track]));
      void offer();
      return () => {
        if (connection.connectionState === 'closed') return;
        connection.removeTrack(passedOn);
        void offer();
      };
    },
    close: () => connection.close(),
  };
}
