// How a teacher plans an interactive lesson: parts to read, each with its questions, and some more at the end.

import type { FragmentScreen } from '#/content/screens/types.ts';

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
