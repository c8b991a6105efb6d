/*
 * Turns talks written as plain text into message data: linesOf finds when each talk starts, and
 * readLine takes each line apart into writer, words, file and pin.
 */
import { at, iso, minutesAgo } from '../base/index.ts';
import { user, type AccountName } from '../people/people.ts';
import type { Talk } from './talk.ts';

/**
 * The third line of a talk is thus sent 200 seconds after its start.
 */
const BETWEEN_LINES_MS = 100_000;
const WRITERS: Record<string, AccountName> = {
  K: 'kacper',
  Z: 'zofia',
  J: 'jadwiga',
  O: 'oliwia',
  A: 'antek',
  H: 'hania',
};
/**
 * The file mark must stand before the pin mark; the other way round, the pin stays in the words.
 * The writer's letter must be one of WRITERS.
 */
const LINE = /^\s*(?<writer>\w) (?<body>.+?)(?: 📎(?<file>\w+))?(?<pin> 📌)?$/u;

function readLine(line: string) {
  const { writer = '', body = '', file, pin } = LINE.exec(line)?.groups ?? {};
  return { senderId: user(WRITERS[writer]!).id, body, file, isPinned: pin !== undefined };
}

/** The lines of some talks, each with its time. */
export const linesOf = (talks: readonly Talk[]) =>
  talks.flatMap((talk) => {
    const [start, lines] = talk.length === 3 ? [at(-talk[0], talk[1]), talk[2]] : [minutesAgo(talk[0]), talk[1]];
    return lines
      .split('\n')
      .map((line, index) => ({ ...readLine(line), sentAt: iso(Date.parse(start) + index * BETWEEN_LINES_MS) }));
  });
