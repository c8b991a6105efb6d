// Programming exams, which are taken in the code editor: this app only tells of them.

import type { ChipTone } from '#/ui';
import { fmtDateTime } from '#/ui/dates';
import type { CodeExam } from '../tests/types';

const STATUS: Record<CodeExam['status'], { label: string; tone: ChipTone }> = {
  NOT_STARTED: { label: 'Nierozpoczęty', tone: 'neutral' },
  IN_PROGRESS: { label: 'W trakcie', tone: 'pend' },
  SUBMITTED: { label: 'Oddany', tone: 'warn' },
  GRADED: { label: 'Oceniony', tone: 'ok' },
  NOT_SUBMITTED: { label: 'Nieoddany', tone: 'danger' },
};

/** Nothing for a status that this version doesn't know. */
export function examChip({ status, result }: Pick<CodeExam, 'status' | 'result'>) {
  if (result?.passed === true) return { label: 'Zaliczony', tone: 'ok' } as const;
  if (result?.passed === false) return { label: 'Niezaliczony', tone: 'danger' } as const;
  return Object.hasOwn(STATUS, status) ? STATUS[status] : null;
}

type Window = Pick<CodeExam, 'window' | 'available' | 'availableFrom' | 'availableUntil' | 'status'>;

/** When the exam can be begun. */
export function examWindow({ window, available, availableFrom, availableUntil, status }: Window) {
  if (window === 'CLOSED') return { closed: true, labels: [] };
  if (!window || window === 'NONE')
    return { closed: false, labels: !available && status === 'NOT_STARTED' ? ['Niedostępny'] : [] };
  const labels = [
    window === 'NOT_YET' && availableFrom && `start od ${fmtDateTime(availableFrom)}`,
    availableUntil && `rozpocznij do ${fmtDateTime(availableUntil)}`,
  ].filter((label): label is string => Boolean(label));
  return { closed: false, labels };
}
