import type { RevealPolicy } from '../sessions/types';

const HIDDEN: Partial<Record<RevealPolicy, string>> = {
  AFTER_CLOSE: 'Poprawne odpowiedzi pozostają ukryte do zamknięcia sprawdzianu.',
  AFTER_PASS: 'Poprawne odpowiedzi pozostają ukryte do zaliczenia sprawdzianu.',
  NEVER: 'Ten sprawdzian nie pokazuje poprawnych odpowiedzi.',
};

/** What a student who has handed in a test may not see yet; null where nothing is hidden. */
export const revealSummaryText = (reveal: RevealPolicy | undefined): string | null =>
  (reveal && HIDDEN[reveal]) ?? null;
