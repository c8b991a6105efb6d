import { daysLabel } from '../plurals';
import type { SessionSummary } from '../sessions/types';
import type { DailyGoal } from './types';

export function streakLine({ days, extendedToday }: SessionSummary['streak']): string {
  if (days <= 0) return 'Zacznij serię — wróć jutro do nauki.';
  if (extendedToday && days === 1) return 'Pierwszy dzień serii. Wróć jutro!';
  return `Seria: ${daysLabel(days)}.${extendedToday ? ' Tak trzymaj!' : ''}`;
}

export function goalLine({ goal, done }: DailyGoal): string {
  const left = goal - done;
  if (left <= 0) return 'Cel dnia zrobiony';
  return left === 1 ? 'Jeszcze 1 sesja do celu' : `Jeszcze ${left} sesje do celu`;
}
