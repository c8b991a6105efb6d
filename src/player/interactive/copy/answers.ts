import type { AnswerVerdict, ItemRole } from '#/learning/sessions/types';

export const ROLE_LABEL: Record<ItemRole, string> = {
  IN_LESSON: 'Pytanie do lekcji',
  SIMILAR: 'Podobne pytanie',
  CHECK: 'Pytanie sprawdzające',
};

export const RESULT_TITLE: Record<AnswerVerdict, string> = {
  RECORDED: 'Odpowiedź zapisana',
  KNOWN: 'Świetnie. To pytanie wróci za dłuższy czas',
  UNKNOWN: 'Wróci niedługo w powtórkach',
  CORRECT: 'Dokładnie tak',
  NEAR: 'Prawie dobrze, uważaj na literówkę',
  WRONG: 'Nie tym razem',
};

export type FeedbackTone = 'good' | 'near' | 'bad' | 'neutral';

export function feedbackTone(verdict: AnswerVerdict | null | undefined): FeedbackTone {
  if (verdict === 'CORRECT') return 'good';
  if (verdict === 'NEAR') return 'near';
  return verdict === 'WRONG' ? 'bad' : 'neutral';
}

const STEM_LENGTH = 5;
const REPEATS_FROM = 0.4;

/** The beginnings of its words: Polish changes their ends. */
const stemsOf = (text: string | null | undefined) =>
  new Set(
    (text ?? '')
      .toLowerCase()
      .split(/[^\p{L}\p{N}]+/u)
      .filter((word) => word.length > 2)
      .map((word) => word.slice(0, STEM_LENGTH)),
  );

/** Whether a passage of the lesson only says again what the explanation says. */
export function repeatsExplanation(explanation: string | null | undefined, quote: string | null | undefined): boolean {
  const explained = stemsOf(explanation);
  const quoted = stemsOf(quote);
  const fewer = Math.min(explained.size, quoted.size);
  return fewer > 0 && [...quoted].filter((stem) => explained.has(stem)).length / fewer >= REPEATS_FROM;
}
