import type { SessionSummary } from '#/learning/sessions/types';
import { sentences } from '#/ui/text/sentences';
import { summaryHeadline } from '../feedback/texts';
import { accuracyPct } from './rules';

/** The one figure of a session. A test whose result is withheld still tells how many answers were right. */
export const scoreOf = (summary: SessionSummary) =>
  summary.kind === 'TEST' && summary.test ? Math.round(summary.test.scorePct) : accuracyPct(summary);

export function headlineOf(summary: SessionSummary): { title: string; subtitle: string } {
  const { kind, test } = summary;
  if (kind !== 'TEST') return summaryHeadline(summary);
  if (!test) return { title: 'Sprawdzian oddany.', subtitle: 'Wynik zobaczy nauczyciel.' };
  return test.passed
    ? { title: 'Zaliczone.', subtitle: 'Sprawdzian oddany — próg zaliczenia osiągnięty.' }
    : { title: 'Tym razem nie.', subtitle: 'Sprawdzian oddany — zabrakło do progu.' };
}

export const verdictOf = ({ test }: SessionSummary) => test && (test.passed ? 'Zaliczony' : 'Niezaliczony');

/** The result for those who have it read out. */
export function spokenResult(summary: SessionSummary, gamification: boolean, outcome: string | undefined): string {
  const { kind, correct, total, points } = summary;
  const isTest = kind === 'TEST';
  const score = scoreOf(summary);
  return sentences(
    headlineOf(summary).title,
    isTest ? `Wynik ${score} procent` : `Trafność ${score} procent, ${correct} z ${total}`,
    gamification && !isTest && `${points} punktów`,
    isTest && verdictOf(summary),
    outcome,
  );
}
