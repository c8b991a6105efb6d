// What waits for a review, in words.

import { minutesLabel } from '#/learning/report/rules';
import type { DailyReport, Difficulty, ReportChips, ReportReason } from '#/learning/report/types';
import type { ChipTone } from '#/ui';
import { fmtDayShort, DAY_MS, fmtDayMonth, fmtTime, MINUTE_MS, type Instant } from '#/ui/dates';
import type { BulkReviewResult } from './types';

type Badge = { label: string; tone: ChipTone };

const STATUS: Record<DailyReport['status'], Badge> = {
  RED: { label: 'Wymaga uwagi', tone: 'danger' },
  YELLOW: { label: 'Do wglądu', tone: 'warn' },
  GREEN: { label: 'Bez uwag', tone: 'neutral' },
};

const REPORT_REVIEW_LABEL = { ACCEPTED: 'Przyjęty', REVIEWED: 'Przejrzany' };

const REPORT_REASON_LABEL: Record<ReportReason, string> = {
  QUESTION: 'Uczeń zadał pytanie',
  STUCK: 'Uczeń utknął',
  HARD: 'Uczeń uznał zadanie za trudne',
  PLAN_NOT_DONE: 'Plan niewykonany',
  AI_DOUBT: 'Wątpliwość podpowiedzi AI',
  SAMPLED: 'Wylosowany do rzutu oka',
};

const DIFFICULTY: Record<Difficulty, string> = { EASY: 'łatwe', OK: 'w sam raz', HARD: 'trudne' };

/** How urgent a report is; once reviewed, that it is. Undefined for a status that only newer apps know. */
export const reportBadge = ({ status, review }: Pick<DailyReport, 'status' | 'review'>): Badge | undefined =>
  review
    ? { label: REPORT_REVIEW_LABEL[review.state] ?? REPORT_REVIEW_LABEL.REVIEWED, tone: 'positive' }
    : STATUS[status];

/** A newer service may know reasons that this app doesn't. */
export const reasonLabels = (reasons: readonly ReportReason[]) =>
  reasons.map((reason) => REPORT_REASON_LABEL[reason]).filter(Boolean);

export function reportFacts(chips: ReportChips | null | undefined): string[] {
  const { minutes, planDone, difficulty, stuck } = chips ?? {};
  return [
    minutes !== undefined && minutesLabel(minutes),
    planDone !== undefined && (planDone ? 'plan wykonany' : 'plan niewykonany'),
    difficulty && DIFFICULTY[difficulty],
    stuck && 'utknął',
  ].filter((fact) => typeof fact === 'string');
}

/** The day that the report is about; noon keeps it the same day in every time zone. */
export const reportDay = ({ reportDate }: Pick<DailyReport, 'reportDate'>) => fmtDayShort(`${reportDate}T12:00:00`);

export const bulkResultNotice = ({ reviewed, failed }: BulkReviewResult) =>
  `Przejrzane: ${reviewed}${failed.length > 0 ? `, nie udało się: ${failed.length}` : ''}`;

const HOUR_MS = 60 * MINUTE_MS;

/** How long ago: teraz, 5 min, 3 godz., wczoraj, 4 dni. */
export function ageLabel(at: string, now: number): string {
  const age = Math.max(0, now - Date.parse(at));
  if (age < MINUTE_MS) return 'teraz';
  if (age < HOUR_MS) return `${Math.floor(age / MINUTE_MS)} min`;
  if (age < DAY_MS) return `${Math.floor(age / HOUR_MS)} godz.`;
  return age < 2 * DAY_MS ? 'wczoraj' : `${Math.floor(age / DAY_MS)} dni`;
}

/** 05.03, 08:07 */
export const whenLabel = (at: Instant) => `${fmtDayMonth(at)}, ${fmtTime(at)}`;
