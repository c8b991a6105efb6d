import type { VideoTrack } from 'livekit-client';
import { isHidden, type Person } from '#/live/media/people';
import type { RoomState } from '#/live/media/room';

type Other = { id?: string | null; name?: string };

export type StageView = {
  /** Whose initials stand there without a picture. */
  name?: string;
  picture: { track: VideoTrack; fit: 'contain' | 'cover' } | null;
  /** Said in place of a picture. */
  text: string;
};

const visibleOthers = (people: readonly Person[]) => people.filter((one) => !one.isLocal && !isHidden(one));

export const countPeople = (people: readonly Person[]) => people.filter((one) => !isHidden(one)).length;

/**
 * What fills the room: a shared screen; else the lesson's other side; in a group without it whoever has a picture, then
 * whoever is there.
 */
export function stageView({ people, link }: Pick<RoomState, 'people' | 'link'>, other: Other): StageView {
  const others = visibleOthers(people);
  const nameOf = ({ identity, name }: Person) => (identity === other.id ? other.name : undefined) ?? name;
  const sharing = others.find(({ screen }) => screen);
  if (sharing?.screen) return { name: nameOf(sharing), picture: { track: sharing.screen, fit: 'contain' }, text: '' };

  const shown =
    others.find(({ identity }) => identity === other.id) ?? others.find(({ camera }) => camera) ?? others[0];
  const name = shown ? nameOf(shown) : other.name;
  if (shown?.camera) return { name, picture: { track: shown.camera, fit: 'cover' }, text: '' };
  const reason = shown ? `${name || 'Rozmówca'} ma wyłączoną kamerę` : `Czekamy na ${name || 'drugą stronę'}…`;
  return { name, picture: null, text: link === 'connected' ? reason : 'Łączenie…' };
}
