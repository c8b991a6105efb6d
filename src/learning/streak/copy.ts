import { daysLabel } from '../plurals';
import type { PracticeOverview } from '../practice/types';

type Streak = PracticeOverview['streak'];

/** What keeps the streak alive, and the longest one so far. */
export function streakNote({ days, best, todayDone }: Streak): string {
  const note = todayDone
    ? 'Dziś zaliczone'
    : days > 0
      ? 'Dziś jeszcze bez sesji — jedna podtrzyma serię'
      : 'Zacznij serię jedną sesją dziennie';
  return best > 0 ? `${note} · rekord ${daysLabel(best)}` : note;
}
