// Who is in the room, as plain data. The SDK changes its own objects in place, which views don't notice.

import { Track, type ConnectionQuality, type Participant, type Room, type VideoTrack } from 'livekit-client';

export type Person = {
  identity: string;
  name?: string;
  isLocal: boolean;
  isAgent: boolean;
  /** When they first joined. A reconnect doesn't change it. */
  joinedAt: number | null;
  attributes: Readonly<Record<string, string>>;
  quality: `${ConnectionQuality}`;
  isMicrophoneOn: boolean;
  /** Null while the camera is off. */
  camera: VideoTrack | null;
  screen: VideoTrack | null;
};

/** Agents and screen-sharing helpers aren't people to talk to. */
export const isHidden = ({ identity, isAgent }: Pick<Person, 'identity' | 'isAgent'>) =>
  isAgent || identity.startsWith('agent') || identity.startsWith('desktop:');

function pictureOf(one: Participant, source: Track.Source): VideoTrack | null {
  const publication = one.getTrackPublication(source);
  return (publication && !publication.isMuted && publication.videoTrack) || null;
}

const toPerson = (one: Participant, identity: string, joinedAt: number | null): Person => ({
  identity,
  name: one.name || undefined,
  isLocal: one.isLocal,
  isAgent: one.isAgent,
  joinedAt,
  attributes: one.attributes,
  quality: one.connectionQuality,
  isMicrophoneOn: one.isMicrophoneEnabled,
  camera: pictureOf(one, Track.Source.Camera),
  screen: pictureOf(one, Track.Source.ScreenShare),
});

/**
 * The person on this device comes first; until the room has let them in, only `me` knows who that is. `arrivals`
 * remembers when each person first joined.
 */
export function readPeople(room: Room, arrivals: Map<string, number>, me: string): Person[] {
  return [room.localParticipant, ...room.remoteParticipants.values()].map((one) => {
    const times = [arrivals.get(one.identity), one.joinedAt?.getTime()].filter((time) => time !== undefined);
    const joinedAt = times.length > 0 ? Math.min(...times) : null;
    if (joinedAt !== null && one.identity) arrivals.set(one.identity, joinedAt);
    return toPerson(one, one.identity || me, joinedAt);
  });
}
