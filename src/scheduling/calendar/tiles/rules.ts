// What a tile looks like and what fits into it.
import type { ColorKey } from '../../../ui/theme';
import { tileStateLabel, type TileState } from '../../lessons/tiles';
import type { ScheduledLesson } from '../../lessons/types';

type TileLook = {
  fill: ColorKey;
  ink: ColorKey;
  /** The colour at the left edge; without one it is the teacher's. */
  bar?: ColorKey;
  faded?: boolean;
};

export const TILE_LOOKS: Record<TileState, TileLook> = {
  planned: { fill: 'lesBg', ink: 'lesFg' },
  moved: { fill: 'lesBg', ink: 'lesFg', bar: 'warnBd' },
  review: { fill: 'lime', ink: 'limeInk', bar: 'limeInk' },
  awaiting: { fill: 'moveBg', ink: 'warnFg', bar: 'warnBd' },
  proposal: { fill: 'moveBg', ink: 'warnFg', bar: 'warnBd' },
  done: { fill: 'fill', ink: 'muted2' },
  absent: { fill: 'fill', ink: 'muted2', faded: true },
  cancelled: { fill: 'fill', ink: 'muted2', bar: 'dangerBd', faded: true },
};

const capital = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

export const withoutTopic = ({ seriesId }: ScheduledLesson) => (seriesId ? 'Lekcja cykliczna' : 'Bez tematu');

/** The line under the name: what the lesson waits for, else what it is about. */
export function detailOf(lesson: ScheduledLesson, state: TileState, topic: string | null): string {
  if (state === 'awaiting') return 'Czeka na decyzję';
  if (state === 'proposal' || state === 'review') return capital(tileStateLabel(state, lesson));
  if (state === 'moved') return `Przełożona · ${topic || 'bez tematu'}`;
  return topic || withoutTopic(lesson);
}

const ONE_DETAIL_LINE = 56;
const TWO_DETAIL_LINES = 80;

export function detailLines(height: number): number {
  if (height < ONE_DETAIL_LINE) return 0;
  return height < TWO_DETAIL_LINES ? 1 : 2;
}

/** How many lines the name may take in a narrow tile. */
export const nameLines = (height: number) => Math.max(1, Math.min(3, Math.floor((height - 19) / 13)));

/** Below these widths a narrow tile has no room for the minutes, or for more than a first name. */
const MINUTES_WIDTH = 48;
const INITIAL_WIDTH = 56;

export const shortTime = (time: string, width: number) => (width < MINUTES_WIDTH ? time.slice(0, 2) : time);

/** Zofia Maria Lipka · Oliwia becomes Zofia L., or Zofia where that is too long. */
export function shortName(name: string, width: number): string {
  const [first = name, ...others] = (name.split(' · ')[0] ?? '').trim().split(/\s+/);
  const last = others.at(-1);
  return last && width >= INITIAL_WIDTH ? `${first} ${last.charAt(0)}.` : first;
}
