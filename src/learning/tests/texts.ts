// What a student reads about a test: on the path, on its card, and before it begins.

import type { GlyphName, ChipTone } from '#/ui';
import { fmtDateTime, type Instant } from '#/ui/dates';
import { questionsLabel } from '../plurals';
import type { RevealPolicy } from '../sessions/types';
import { closingLabel, testCardState, testScore } from './rules';
import type { MyTestState, PracticeTest, CodeExam } from './types';

export const TEST_TITLE = 'Sprawdzian';

/** The test's own lesson names it. */
export const testTitleOf = (titles: ReadonlyMap<string, string>, { lessonId }: Pick<PracticeTest, 'lessonId'>) =>
  titles.get(lessonId) ?? TEST_TITLE;

function nodeState(test: PracticeTest, my: MyTestState | null): string | null {
  const state = testCardState(test, my);
  switch (state.kind) {
    case 'inProgress':
      return 'w trakcie';
    case 'available':
      return state.retry ? 'kolejne podejście' : 'do zrobienia';
    case 'result': {
      const score = testScore(my);
      if (!score || score.pct === null) return 'oddany';
      return `${score.passed ? 'zaliczony' : 'niezaliczony'} ${score.pct}%`;
    }
    case 'unavailable':
      return 'niedostępny';
    case 'loading':
    case 'error':
      return null;
  }
}

export function testNodeLabel(test: PracticeTest | undefined, my: MyTestState | null): string {
  const state = test && nodeState(test, my);
  return state ? `${TEST_TITLE} · ${state}` : TEST_TITLE;
}

const allowedAttempts = (test: PracticeTest, my: MyTestState | null) => my?.maxAttempts || test.maxAttempts;

// By the whole number, not by its last digit.
const attemptsLabel = (n: number) => (n === 1 ? '1 podejście' : `${n} ${n >= 2 && n <= 4 ? 'podejścia' : 'podejść'}`);

export function testMeta(test: PracticeTest, my: MyTestState | null, now: Instant = new Date()): string {
  const allowed = allowedAttempts(test, my);
  const closing = test.closed ? null : closingLabel(test, now);
  return [
    questionsLabel(test.questionCount),
    test.timeLimitMinutes ? `${test.timeLimitMinutes} min` : 'bez limitu czasu',
    my && my.attempts > 0 ? `podejścia ${my.attempts} z ${allowed}` : attemptsLabel(allowed),
    ...(closing ? [`do ${closing}`] : []),
  ].join(' · ');
}

const RESULT_TEXT = 'Wynik zobaczysz zaraz po oddaniu';

const HIDDEN: Partial<Record<RevealPolicy, string>> = {
  AFTER_CLOSE: 'Poprawne odpowiedzi pozostają ukryte do zamknięcia sprawdzianu.',
  AFTER_PASS: 'Poprawne odpowiedzi pozostają ukryte do zaliczenia sprawdzianu.',
  NEVER: 'Ten sprawdzian nie pokazuje poprawnych odpowiedzi.',
};

/** What a student who has handed in a test may not see yet; null where nothing is hidden. */
export const revealSummaryText = (reveal: RevealPolicy | undefined): string | null =>
  (reveal && HIDDEN[reveal]) ?? null;

/** When the result and the right solutions show. */
function revealText(reveal: RevealPolicy): string | null {
  if (reveal === 'IMMEDIATE') return `${RESULT_TEXT}.`;
  if (reveal === 'NEVER') return `${RESULT_TEXT}, bez poprawnych odpowiedzi.`;
  const hidden = revealSummaryText(reveal);
  return hidden && `${RESULT_TEXT}. ${hidden}`;
}

function attemptText(test: PracticeTest, my: MyTestState | null): string {
  const allowed = allowedAttempts(test, my);
  const next = (my?.attempts ?? 0) + 1;
  if (allowed <= 1) return 'Masz jedno podejście.';
  return next >= allowed ? `To ostatnie podejście (${next} z ${allowed}).` : `Podejście ${next} z ${allowed}.`;
}

export type ConfirmLine = { icon: GlyphName; text: string };

/** What a student must know before the test begins. */
export function testConfirmLines(test: PracticeTest, my: MyTestState | null, now: Instant = new Date()): ConfirmLine[] {
  const closing = closingLabel(test, now);
  const reveal = revealText(test.reveal);
  return [
    { icon: 'list', text: `${questionsLabel(test.questionCount)}, zaliczenie od ${test.passPercent}%.` },
    {
      icon: 'clock',
      text: test.timeLimitMinutes
        ? `${test.timeLimitMinutes} min od startu. Zegar biegnie także, gdy wyjdziesz z aplikacji.`
        : 'Bez limitu czasu — możesz wrócić do sprawdzianu później.',
    },
    { icon: 'flag', text: attemptText(test, my) },
    ...(closing ? [{ icon: 'clock' as const, text: `Oddaj najpóźniej ${closing}.` }] : []),
    ...(reveal ? [{ icon: 'check' as const, text: reveal }] : []),
    { icon: 'lock', text: 'Do oddania sprawdzianu inne quizy i powtórki w kursie są wstrzymane.' },
  ];
}

/** Programming exams are taken in the code editor: this app only tells of them. */
const EXAM_STATUS: Record<CodeExam['status'], { label: string; tone: ChipTone }> = {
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
  return Object.hasOwn(EXAM_STATUS, status) ? EXAM_STATUS[status] : null;
}

type ExamWindow = Pick<CodeExam, 'window' | 'available' | 'availableFrom' | 'availableUntil' | 'status'>;

/** When the exam can be begun. */
export function examWindow({ window, available, availableFrom, availableUntil, status }: ExamWindow) {
  if (window === 'CLOSED') return { closed: true, labels: [] };
  if (!window || window === 'NONE')
    return { closed: false, labels: !available && status === 'NOT_STARTED' ? ['Niedostępny'] : [] };
  const labels = [
    window === 'NOT_YET' && availableFrom && `start od ${fmtDateTime(availableFrom)}`,
    availableUntil && `rozpocznij do ${fmtDateTime(availableUntil)}`,
  ].filter((label): label is string => Boolean(label));
  return { closed: false, labels };
}
