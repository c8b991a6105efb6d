import type { Person } from '../media/people';

export type LessonTime = { startsAt?: string; endsAt?: string; teacherId?: string };

const MINUTE_MS = 60_000;
const two = (value: number) => String(value).padStart(2, '0');

function elapsedText(ms: number): string {
  const seconds = Math.floor(ms / 1000);
  const minutes = Math.floor(seconds / 60);
  const rest = two(seconds % 60);
  return minutes < 60 ? `${two(minutes)}:${rest}` : `${Math.floor(minutes / 60)}:${two(minutes % 60)}:${rest}`;
}

type Someone = Pick<Person, 'identity' | 'joinedAt'>;

/** How long the lesson has run, and how long it still has. It begins when its teacher comes, but not before its time. */
export function clockText({ startsAt, endsAt, teacherId }: LessonTime, people: readonly Someone[], now: number) {
  if (!startsAt || !endsAt) return null;
  const teacher = people.find(({ identity }) => identity === teacherId);
  // Nobody comes in the future: the room's clock may be ahead of this one.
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
