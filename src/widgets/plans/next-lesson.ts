import { fmtRange, fmtTime } from '#/ui/dates';
import type { WidgetData } from '../data/types';
import { currentOrNext, dayLabel, isStale, STALE_TEXT } from './time';

type NextLessonModel = { label: 'Najbliższa' | 'Trwa'; stale: boolean } & (
  | { kind: 'empty'; text: string }
  | {
      kind: 'lesson';
      time: string;
      /** Stands beside the time where the badge has no room for it. */
      day: string | null;
      who: string;
      topic: string;
      badge: string;
      lessonId: string | null;
      startsAt: string;
    }
);

export function nextLessonView({ lessons, fetchedAt }: WidgetData, now: number): NextLessonModel {
  const stale = isStale(fetchedAt, now);
  const found = currentOrNext(lessons, now);
  if (!found) {
    const text = stale ? STALE_TEXT : 'Brak lekcji w najbliższych 7 dniach';
    return { kind: 'empty', label: 'Najbliższa', text, stale };
  }
  const { lesson, isLive } = found;
  const { id, startsAt, endsAt, who, topic, moved } = lesson;
  const day = dayLabel(startsAt, now);
  const term = isLive ? `Trwa · do ${fmtTime(endsAt)}` : `${day} · ${fmtRange(startsAt, endsAt)}`;
  return {
    kind: 'lesson',
    label: isLive ? 'Trwa' : 'Najbliższa',
    time: fmtTime(startsAt),
    day: stale ? day : null,
    who,
    topic: topic ?? (moved ? 'Przełożona' : 'Lekcja'),
    badge: stale ? STALE_TEXT : term,
    stale,
    lessonId: id,
    startsAt,
  };
}
