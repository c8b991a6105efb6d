// Video calls: the program around the engine connects them.

import { note } from './diary.ts';
import { ask, askNow, tell } from './outside.ts';

const run =
  (way: typeof ask, method: string) =>
  (pcId: number, ...args: unknown[]) =>
    way('call', { pcId, method, args });
const runAll = (way: typeof ask, methods: string[]) =>
  Object.fromEntries(methods.map((method) => [method, run(way, method)]));

const SIZE = { width: 960, height: 540 };

export const connections = {
  peerConnectionInit: (_settings: object, pcId: number) => {
    note('connection');
    tell('open-call', { pcId });
    return true;
  },
  ...runAll(askNow, ['createDataChannel', 'peerConnectionAddTransceiver']),
  ...runAll(ask, [
    'peerConnectionCreateOffer',
    'peerConnectionCreateAnswer',
    'peerConnectionSetLocalDescription',
    'peerConnectionSetRemoteDescription',
    'peerConnectionAddICECandidate',
    'peerConnectionClose',
    'senderReplaceTrack',
    'senderSetParameters',
  ]),
  mediaStreamTrackApplyConstraints: async () => SIZE,
  getUserMedia: async (wanted: object, done: (stream: string, tracks: object[]) => void) => {
    note(`uses ${Object.keys(wanted).join(' and ')}`);
    const tracks: object[] = await ask('devices', { wanted });
    const stream = String(Math.random());
    done(
      stream,
      tracks.map((track) => ({ ...track, settings: SIZE })),
    );
  },
};

/** The view of a camera's picture. */
export const pictures = {
  NativeProps: { streamURL: 'String', objectFit: 'String', mirror: 'boolean', zOrder: 'number' },
};
