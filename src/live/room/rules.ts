// Whom the room shows, and what its clock says.

import type { VideoTrack } from 'livekit-client';
import { MINUTE_MS, twoDigits } from '#/ui/dates';
import { isHidden, type Person } from '../media/people';
import type { RoomState } from '../media/room';

type Other = { id?: string | null; name?: string };

export type StageView = {
  /** Their initials are shown if there is no picture. */
  name?: string;
  picture: { track: VideoTrack; fit: 'contain' | 'cover' } | null;
  /** Shown if there is no picture. */
  text: string;
};

const visibleOthers = (people: readonly Person[]) => people.filter((one) => !one.isLocal && !isHidden(one));

export const countPeople = (people: readonly Person[]) => people.filter((one) => !isHidden(one)).length;

/**
 * What fills the stage: a shared screen, or else the other person of the lesson. In a group it is whoever has the
 * camera on, or else the first to be there.
 */
export function stageView(
  { people, link }: Pick<RoomState, 'people' | 'link'>,
  other: Other,
  isCancelled = false,
): StageView {
  const others = visibleOthers(people);
  const nameOf = ({ identity, name }: Person) => (identity === other.id ? other.name : undefined) ?? name;
  const sharing = others.find(({ screen }) => screen);
  if (sharing?.screen) return { name: nameOf(sharing), picture: { track: sharing.screen, fit: 'contain' }, text: '' };

  const shown =
    others.find(({ identity }) => identity === other.id) ?? others.find(({ camera }) => camera) ?? others[0];
  const name = shown ? nameOf(shown) : other.name;
  if (shown?.camera) return { name, picture: { track: shown.camera, fit: 'cover' }, text: '' };
  const awaited = isCancelled ? '' : `Czekamy na ${name || 'drugą stronę'}…`;
  const reason = shown ? `${name || 'Rozmówca'} ma wyłączoną kamerę` : awaited;
  return { name, picture: null, text: link === 'connected' ? reason : 'Łączenie…' };
}

export type LessonTime = { startsAt?: string; endsAt?: string; teacherId?: string };

function elapsedText(ms: number): string {
  const seconds = Math.floor(ms / 1000);
  const minutes = Math.floor(seconds / 60);
  const rest = twoDigits(seconds % 60);
  return minutes < 60
    ? `${twoDigits(minutes)}:${rest}`
    : `${Math.floor(minutes / 60)}:${twoDigits(minutes % 60)}:${rest}`;
}

type Someone = Pick<Person, 'identity' | 'joinedAt'>;

/** How long the lesson has run and how much is left. It starts when the teacher joins, but not before its time. */
export function clockText({ startsAt, endsAt, teacherId }: LessonTime, people: readonly Someone[], now: number) {
  if (!startsAt || !endsAt) return null;
  const teacher = people.find(({ identity }) => identity === teacherId);
  // The service's clock may be ahead of this one, and nobody joins in the future.
  const start = Math.max(Date.parse(startsAt), Math.min(teacher?.joinedAt ?? 0, now));
  const left = Math.round((Date.parse(endsAt) - now) / MINUTE_MS);
  const main =
    teacherId && !teacher
      ? 'czekamy na prowadzącego'
      : now < start
        ? `start za ${Math.max(1, Math.round((start - now) / MINUTE_MS))} min`
        : elapsedText(now - start);
  return { main, rest: left >= 0 ? `do końca ${left} min` : `po czasie ${-left} min`, isOver: left < 0 };
}
