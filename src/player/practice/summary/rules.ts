// How a finished session went, what is said of it, and what may come next.

import type { DailyGoal } from '#/learning/practice/types';
import type { PracticeSession, PracticeStart, SessionSummary } from '#/learning/sessions/types';
import { sentences } from '#/ui/text/sentences';

const accuracyPct = ({ total, correct }: Pick<SessionSummary, 'total' | 'correct'>) =>
  total > 0 ? Math.round((100 * correct) / total) : 0;

/** `goalBefore` is how many of the day's sessions were done before this one, where that is known. */
export function goalJustReached(goalBefore: number | null, { goal, done }: DailyGoal): boolean {
  if (goal <= 0 || done < goal) return false;
  return goalBefore === null ? done === goal : goalBefore < goal;
}

/** Whether it is worth a party. */
export function celebrate(summary: SessionSummary, goalBefore: number | null, gamification: boolean): boolean {
  if (summary.kind === 'TEST' || summary.kind === 'PREVIEW' || summary.total === 0) return false;
  return summary.perfect || (gamification && goalJustReached(goalBefore, summary.dailyGoal));
}

type Score = Pick<SessionSummary, 'total' | 'correct' | 'perfect'>;

export function summaryHeadline({ perfect, ...score }: Score): { title: string; subtitle: string } {
  const percent = accuracyPct(score);
  if (perfect) return { title: 'Bezbłędnie.', subtitle: 'Każda odpowiedź trafiona.' };
  if (percent >= 80) return { title: 'Świetna sesja.', subtitle: 'Prawie wszystko w punkt.' };
  if (percent >= 50) return { title: 'Dobra robota.', subtitle: 'Pomyłki wrócą w powtórkach.' };
  return { title: 'Trudna sesja.', subtitle: 'Właśnie takie uczą najwięcej.' };
}

/** The one figure of a session. A test whose result is withheld still tells how many responses were right. */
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

export const passLabel = ({ test }: SessionSummary) => test && (test.passed ? 'Zaliczony' : 'Niezaliczony');

/** The result for those who have it read out. */
export function spokenResult(summary: SessionSummary, gamification: boolean, outcome: string | undefined): string {
  const { kind, correct, total, points } = summary;
  const isTest = kind === 'TEST';
  const score = scoreOf(summary);
  return sentences(
    headlineOf(summary).title,
    isTest ? `Wynik ${score} procent` : `Trafność ${score} procent, ${correct} z ${total}`,
    gamification && !isTest && `${points} punktów`,
    isTest && passLabel(summary),
    outcome,
  );
}

/** "Jeszcze raz": new questions of the same kind. Tests and homework have their own ways. */
export function againStart(session: PracticeSession | null): PracticeStart | null {
  if (!session || session.assignmentId) return null;
  const { courseId, kind, lessonId } = session;
  if (kind === 'LESSON') return lessonId ? { courseId, kind, lessonId } : null;
  return kind === 'REVIEW' || kind === 'MISTAKES' ? { courseId, kind } : null;
}

/** "Popraw błędy", right after the session that had some. */
export function mistakesStart(session: PracticeSession | null, summary: SessionSummary | null): PracticeStart | null {
  if (!session || !summary || summary.mistakes.length === 0) return null;
  if (['MISTAKES', 'TEST', 'PREVIEW'].includes(summary.kind)) return null;
  return { courseId: session.courseId, kind: 'MISTAKES' };
}
