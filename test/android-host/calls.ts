// The phone's video calls, with a camera in the dark and a silent microphone: real connections that speak as
// WebRTCModule does on Android.

import { createRequire } from 'node:module';
import type { Answer } from './network.ts';

type Tell = (event: string, body: object) => void;
type Track = MediaStreamTrack;

/** It is large, so it is read when the first call begins. */
const webRtc = () => createRequire(import.meta.url)('@roamhq/wrtc');

const trackInfo = ({ id, kind, enabled, readyState }: Track, peerConnectionId = -1) => ({
  id,
  kind,
  enabled,
  readyState,
  peerConnectionId,
  remote: peerConnectionId !== -1,
});

type Description = RTCSessionDescriptionInit | null;
const plain = (one: Description) => ({ type: one?.type, sdp: one?.sdp });

function createConnection(pcId: number, ownTracks: Map<string, Track>, tell: Tell) {
  const connection: RTCPeerConnection = new (webRtc().RTCPeerConnection)({});

  /** Transceivers keep their places, which do as their names. */
  const infoOf = ({ mid, direction, currentDirection, sender, receiver }: RTCRtpTransceiver, place: number) => {
    const part = { id: String(place), peerConnectionId: pcId };
    return {
      ...part,
      mid,
      direction,
      currentDirection,
      sender: { ...part, rtpParameters: sender.getParameters() },
      receiver: { ...part, rtpParameters: receiver.getParameters(), track: trackInfo(receiver.track, pcId) },
    };
  };
  /** How many of them the app has heard of. */
  let known = 0;
  function takeNew() {
    const all = connection.getTransceivers().map(infoOf);
    const added = all.slice(known).map((transceiver) => ({ transceiverOrder: Number(transceiver.id), transceiver }));
    known = all.length;
    return { all, added };
  }
  function described(one: Description) {
    const { all, added } = takeNew();
    const transceiversInfo = all.map(({ id, sender, receiver, ...rest }) => ({
      ...rest,
      transceiverId: id,
      senderRtpParameters: sender.rtpParameters,
      receiverRtpParameters: receiver.rtpParameters,
    }));
    return { sdpInfo: plain(one), transceiversInfo, newTransceivers: added };
  }
  const senderAt = (id: string) => connection.getTransceivers()[Number(id)]!.sender;

  /** The app knows of it before it gets its answer. */
  const tellSignalling = () =>
    tell('peerConnectionSignalingStateChanged', { pcId, signalingState: connection.signalingState });
  connection.addEventListener('connectionstatechange', () =>
    tell('peerConnectionStateChanged', { pcId, connectionState: connection.connectionState }),
  );
  connection.addEventListener('icecandidate', ({ candidate }) => {
    const sdp = plain(connection.localDescription);
    if (candidate) tell('peerConnectionGotICECandidate', { pcId, candidate, sdp });
  });
  const arrived: object[] = [];
  connection.addEventListener('track', ({ transceiver, streams }) => {
    const info = infoOf(transceiver, connection.getTransceivers().indexOf(transceiver));
    const names = streams.map(({ id }) => ({ streamId: id, streamReactTag: id, tracks: [] }));
    arrived.push({ pcId, transceiver: info, receiver: info.receiver, streams: names });
  });

  return {
    createDataChannel: (label: string, options: object) => {
      connection.createDataChannel(label, options);
      return { ...options, label, peerConnectionId: pcId, reactTag: label, id: -1, readyState: 'connecting' };
    },
    peerConnectionAddTransceiver: ({ type, trackId, init: { direction, sendEncodings } }: any) => {
      connection.addTransceiver(type ?? ownTracks.get(trackId), { direction, sendEncodings });
      return takeNew().added[0];
    },
    peerConnectionCreateOffer: async () => described(await connection.createOffer()),
    peerConnectionCreateAnswer: async () => described(await connection.createAnswer()),
    peerConnectionSetLocalDescription: async (description: RTCSessionDescriptionInit) => {
      await connection.setLocalDescription(description);
      tellSignalling();
      return described(connection.localDescription);
    },
    peerConnectionSetRemoteDescription: async (description: RTCSessionDescriptionInit) => {
      await connection.setRemoteDescription(description);
      tellSignalling();
      // The app takes them in when it gets this answer.
      for (const track of arrived.splice(0)) tell('peerConnectionOnTrack', track);
      return described(connection.remoteDescription);
    },
    peerConnectionAddICECandidate: async (candidate: RTCIceCandidateInit) => {
      await connection.addIceCandidate(candidate);
      return plain(connection.remoteDescription);
    },
    peerConnectionClose: () => connection.close(),
    senderReplaceTrack: (id: string, trackId: string) => senderAt(id).replaceTrack(ownTracks.get(trackId) ?? null),
    senderSetParameters: (id: string) => senderAt(id).getParameters(),
  };
}

export function createCalls(tell: Tell) {
  const connections = new Map<number, ReturnType<typeof createConnection>>();
  const ownTracks = new Map<string, Track>();

  function takeDevices({ audio, video }: { audio?: object; video?: object }) {
    const { RTCAudioSource, RTCVideoSource } = webRtc().nonstandard;
    return [audio && RTCAudioSource, video && RTCVideoSource].filter(Boolean).map((Source) => {
      const track: Track = new Source().createTrack();
      ownTracks.set(track.id, track);
      return trackInfo(track);
    });
  }

  return {
    topics: (answer: Answer) => ({
      'open-call': ({ pcId }: any) => void connections.set(pcId, createConnection(pcId, ownTracks, tell)),
      call: ({ id, pcId, method, args }: any) => {
        const run = () => (connections.get(pcId) as any)[method](...args);
        // Without a number the engine waits for the answer.
        return id === undefined ? JSON.stringify(run()) : answer(id, (async () => run())());
      },
      devices: ({ id, wanted }: any) => answer(id, (async () => takeDevices(wanted))()),
    }),
    close: () => connections.forEach((one) => one.peerConnectionClose()),
  };
}
