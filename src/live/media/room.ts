// The connection to a lesson's media room, and what the views need to know of it.

import { ConnectionState, Room, RoomEvent } from 'livekit-client';
import { createStore } from '#/api/store';
import { playOthers } from '#/platform/media/media-room';
import type { RoomChoices } from '../lobby/choices';
import { createDevices, settingsFor } from './devices';
import { readPeople, type Person } from './people';

export type RoomState = {
  /** "unreachable" when it was never connected. */
  link: 'connecting' | 'connected' | 'reconnecting' | 'unreachable';
  /** The room's metadata as the service sends it. */
  metadata?: string;
  people: Person[];
};

type Options = {
  /** Who this person will be in the room. */
  identity: string;
  choices: RoomChoices;
  /** What the others should know about this person. Asked at each connect, because a reconnect loses it. */
  attributes?: (own: Readonly<Record<string, string>>) => Promise<Record<string, string>>;
};

type Entrance = {
  serverUrl: string;
  token: string;
  /** Called once: the person has left, or the connection was lost for good. */
  onEnd: (hasLeft: boolean) => void;
};

const CHANGES = [
  RoomEvent.ConnectionStateChanged,
  RoomEvent.Connected,
  RoomEvent.Reconnected,
  RoomEvent.ParticipantConnected,
  RoomEvent.ParticipantDisconnected,
  RoomEvent.ParticipantNameChanged,
  RoomEvent.ParticipantAttributesChanged,
  RoomEvent.RoomMetadataChanged,
  RoomEvent.ConnectionQualityChanged,
  RoomEvent.TrackSubscribed,
  RoomEvent.TrackUnsubscribed,
  RoomEvent.TrackMuted,
  RoomEvent.TrackUnmuted,
  RoomEvent.LocalTrackPublished,
  RoomEvent.LocalTrackUnpublished,
] as const;

export function createMediaRoom({ identity, choices, attributes }: Options) {
  const room = new Room(settingsFor(choices.audioMode));
  const devices = createDevices(room, choices);
  const arrivals = new Map<string, number>();
  let wasConnected = false;
  let isClosed = false;
  let end: Entrance['onEnd'] | undefined;

  const linkOf = (): RoomState['link'] => {
    if (room.state === ConnectionState.Connected) return 'connected';
    return wasConnected ? 'reconnecting' : 'connecting';
  };
  const read = (): RoomState => ({
    link: linkOf(),
    metadata: room.metadata,
    people: readPeople(room, arrivals, identity),
  });
  const state = createStore<RoomState>({ link: 'connecting', people: [] });
  const update = () => {
    if (!isClosed) state.set(read());
  };
  for (const event of CHANGES) room.on(event, update);

  const introduce = async () => {
    const { localParticipant: me } = room;
    const wanted = await attributes?.(me.attributes);
    if (wanted && Object.entries(wanted).some(([key, value]) => me.attributes[key] !== value))
      await me.setAttributes(wanted);
  };
  const onConnected = () => {
    wasConnected = true;
    void introduce().catch(() => {});
  };
  room.on(RoomEvent.Connected, onConnected);
  room.on(RoomEvent.Reconnected, onConnected);
  room.on(RoomEvent.SignalConnected, () => {
    if (choices.audioEnabled) void devices.setMicrophone(true);
    if (choices.videoEnabled) void devices.setCamera(true);
  });
  room.on(RoomEvent.Disconnected, () => {
    if (!isClosed && wasConnected) end?.(false);
  });
  playOthers(room);

  // A camera that opens only after the person has left would stay on until the SDK gives up sending its picture.
  const { localParticipant } = room;
  const open = localParticipant.createTracks.bind(localParticipant);
  localParticipant.createTracks = async (wanted) => {
    const tracks = await open(wanted);
    if (isClosed) tracks.forEach((track) => track.stop());
    return tracks;
  };

  const connect = ({ serverUrl, token, onEnd }: Entrance) => {
    isClosed = false;
    end = onEnd;
    update();
    room.connect(serverUrl, token).catch(() => {
      if (!wasConnected && !isClosed) state.set((now) => ({ ...now, link: 'unreachable' }));
    });
  };
  /** Disconnects without calling `onEnd`. */
  const close = () => {
    isClosed = true;
    room.disconnect().catch(() => {});
  };

  return {
    state,
    devices,
    setAttributes: (values: Record<string, string>) => room.localParticipant.setAttributes(values),
    connect,
    close,
    // Leaving doesn't wait for the service to confirm it.
    leave: () => {
      close();
      end?.(true);
    },
  };
}

export type MediaRoom = ReturnType<typeof createMediaRoom>;
