import type { SessionKind } from './types';

export const KIND_LABEL: Record<SessionKind, string> = {
  LESSON: 'Quiz lekcji',
  REVIEW: 'Powtórka',
  MISTAKES: 'Popraw błędy',
  PREVIEW: 'Podgląd',
  TEST: 'Sprawdzian',
  INTERACTIVE: 'Lekcja interaktywna',
  REPETITION: 'Powtórzenie słabych fragmentów',
};
