// How a teacher plans an interactive lesson: parts to read, each with its questions, and some more at the end.
import type { FragmentScreen } from '../../../src/content/screens/types.ts';
import type { Lesson } from '../lessons.ts';
import { questionsOf } from '../questions/index.ts';
import { petle } from './petle.ts';
import { pierwiastki } from './pierwiastki.ts';

export type PlannedFragment = {
  title: string;
  screens: FragmentScreen[];
  /** Asked once it is read: one of the lesson's questions, by its place among them. */
  asks?: number;
  /** Asked after a mistake. */
  similar?: number;
  /** What to read again after a mistake: an anchor of these screens. */
  explains?: string;
  /** The same in words. */
  quote?: string;
};

export type Plan = {
  fragments: PlannedFragment[];
  /** The final questions. */
  check: number[];
  /** By the question's place. */
  hints?: Record<number, string>;
  /** Why each option is right or wrong, by the question's place. */
  reasons?: Record<number, string[]>;
};

const plans = new Map<string, Plan>(Object.entries({ petle, pierwiastki }));

const CHECKS = 3;

/** A lesson that nobody has planned: its note is read part by part. */
function planFromNote({ key, title, note = '' }: Lesson): Plan {
  const parts = note.split(/^#{2,3} /m).filter((part) => part.trim());
  const askable = questionsOf(key).flatMap(({ type }, place) => (type === 'DRAWING' ? [] : [place]));
  const fragments = parts.map((part, place): PlannedFragment => {
    const [heading = title, ...text] = part.split('\n');
    const screens: FragmentScreen[] = [{ id: `${key}-${place}`, type: 'TEXT', markdown: text.join('\n').trim() }];
    return { title: heading, screens, asks: askable[place] };
  });
  return { fragments, check: askable.slice(parts.length).slice(0, CHECKS) };
}

export const planOf = (lesson: Lesson): Plan => plans.get(lesson.key) ?? planFromNote(lesson);
