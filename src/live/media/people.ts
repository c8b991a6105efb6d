// Who is in the room, as plain data. The SDK's own objects change without a sign that views could follow.

import { Track, type ConnectionQuality, type Participant, type Room, type VideoTrack } from 'livekit-client';

export type Person = {
  identity: string;
  name?: string;
  isLocal: boolean;
  isAgent: boolean;
  /** When they first came. Who is back after a lost connection has not just begun. */
  joinedAt: number | null;
  attributes: Readonly<Record<string, string>>;
  quality: `${ConnectionQuality}`;
  isMicrophoneOn: boolean;
  /** Their pictures; a camera that was switched off gives none. */
  camera: VideoTrack | null;
  screen: VideoTrack | null;
};

/** What listens, writes down or only shares a screen is nobody to talk to. */
export const isHidden = ({ identity, isAgent }: Pick<Person, 'identity' | 'isAgent'>) =>
  isAgent || identity.startsWith('agent') || identity.startsWith('desktop:');

function pictureOf(one: Participant, source: Track.Source): VideoTrack | null {
  const publication = one.getTrackPublication(source);
  return (publication && !publication.isMuted && publication.videoTrack) || null;
}

const toPerson = (one: Participant, joinedAt: number | null): Person => ({
  identity: one.identity,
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

/** The one who holds the device comes first. `arrivals` remembers who came when. */
export function readPeople(room: Room, arrivals: Map<string, number>): Person[] {
  return [room.localParticipant, ...room.remoteParticipants.values()].map((one) => {
    const times = [arrivals.get(one.identity), one.joinedAt?.getTime()].filter((time) => time !== undefined);
    const joinedAt = times.length > 0 ? Math.min(...times) : null;
    if (joinedAt !== null && one.identity) arrivals.set(one.identity, joinedAt);
    return toPerson(one, joinedAt);
  });
}
