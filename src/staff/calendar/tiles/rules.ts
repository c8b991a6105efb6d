// What a tile looks like and what fits into it.

import { tileStateLabel, type TileState } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { fmtTime } from '#/ui/dates';
import { capital } from '#/ui/text/sentences';
import type { ColorKey } from '#/ui/theme';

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

export const withoutTopic = ({ seriesId }: ScheduledLesson) => (seriesId ? 'Lekcja cykliczna' : 'Bez tematu');

/** What the lesson waits for, else what it is about. */
export function tileDetail(lesson: ScheduledLesson, state: TileState, topic: string | null): string {
  if (state === 'awaiting') return 'Czeka na decyzję';
  if (state === 'proposal' || state === 'review') return capital(tileStateLabel(state, lesson));
  if (state === 'moved') return `Przełożona · ${topic || 'bez tematu'}`;
  return topic || withoutTopic(lesson);
}

/** From these heights on, a tile of full width has room for one line of detail, or for two. */
const DETAIL_HEIGHT = 56;
const LONG_DETAIL_HEIGHT = 80;

export const hasDetail = ({ height, narrow }: { height: number; narrow: boolean }) =>
  !narrow && height >= DETAIL_HEIGHT;

/** What a narrow tile has room for, from these widths on: the hour, the first name, the minutes, an initial. */
const HOUR_WIDTH = 17;
const NAME_WIDTH = 28;
const MINUTES_WIDTH = 48;
const INITIAL_WIDTH = 56;

/** Only the hour stands in it, and fills it. */
export const isHourOnly = ({ width, narrow }: Pick<TileContent, 'width' | 'narrow'>) => narrow && width < NAME_WIDTH;

/** Zofia Maria Lipka · Oliwia becomes Zofia L., or Zofia where that is too long. */
function shortName(name: string, width: number): string {
  const [first = name, ...others] = (name.split(' · ')[0] ?? '').trim().split(/\s+/);
  const last = others.at(-1);
  return last && width >= INITIAL_WIDTH ? `${first} ${last.charAt(0)}.` : first;
}

export type TileContent = {
  lesson: ScheduledLesson;
  width: number;
  height: number;
  /** Stands in a lane that has no room for whole words. */
  narrow: boolean;
  name: string;
  topic: string | null;
};
type TileLine = {
  part: 'time' | 'name' | 'detail' | 'shortTime' | 'shortName';
  text: string;
  /** How many lines it may take. */
  lines: number;
};

/** What a tile loses at its top and bottom, and the heights of its lines. */
const EDGES = 8;
export const LINE = { time: 13, name: 15, detail: 14, shortTime: 12, shortName: 12 };

/** The texts of a tile, from top to bottom, in whole lines. `scale` is how much larger than usual they are. */
export function tileLines(
  { lesson, width, height, narrow, name, topic }: TileContent,
  state: TileState,
  scale = 1,
): TileLine[] {
  const time = fmtTime(lesson.startsAt);
  const room = (height - EDGES) / scale;
  if (narrow) {
    const waits = state === 'awaiting' || state === 'proposal';
    const label = `${waits ? 'czeka · ' : ''}${shortName(name, width)}`;
    // A word that is too long is cut rather than broken.
    const most = label.includes(' ') ? Math.min(3, Math.floor((height - 19) / 13)) : 1;
    const lines = Math.max(1, Math.min(most, Math.floor((room - LINE.shortTime) / LINE.shortName)));
    const texts: TileLine[] = [
      { part: 'shortTime', text: width < MINUTES_WIDTH ? time.slice(0, 2) : time, lines: 1 },
      { part: 'shortName', text: label, lines },
    ];
    return texts.slice(0, width < HOUR_WIDTH ? 0 : width < NAME_WIDTH ? 1 : 2);
  }
  const texts: TileLine[] = [
    { part: 'time', text: time, lines: 1 },
    { part: 'name', text: name, lines: 1 },
  ];
  const most = !hasDetail({ height, narrow }) ? 0 : height < LONG_DETAIL_HEIGHT ? 1 : 2;
  const lines = Math.min(most, Math.floor((room - LINE.time - LINE.name) / LINE.detail));
  if (lines > 0) texts.push({ part: 'detail', text: tileDetail(lesson, state, topic), lines });
  return texts;
}
