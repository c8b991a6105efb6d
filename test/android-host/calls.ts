// The phone's video calls, with a camera in the dark and a silent microphone.

import { createConnection, trackInfo, webRtc, type Tell, type Track } from './connection.ts';
import type { Answer } from './network.ts';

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
