// What an interactive lesson says of itself: before it begins, before its final questions, and after each response.

import { questionsLabel } from '#/learning/plurals';
import type { AnswerVerdict, ItemRole } from '#/learning/sessions/types';
import { plural, pluralForm } from '#/ui/dates';

const SCREEN_SECONDS = 25;
const QUESTION_SECONDS = 35;

export const lessonMinutes = (screens: number, questions: number) =>
  Math.max(2, Math.round((SCREEN_SECONDS * screens + QUESTION_SECONDS * questions) / 60));

type LessonLength = { minutes: number; screens: number; questions: number };

export function welcomeLead({ minutes, screens, questions }: LessonLength): string {
  const time = plural(minutes, 'minutę', 'minuty', 'minut');
  if (screens === 0)
    return `Krótki trening na około ${time}. Odpowiesz na ${questionsLabel(questions)} i sprawdzisz, co już wiesz.`;
  const lesson = minutes <= 10 ? 'Krótka lekcja' : 'Lekcja';
  const course =
    questions > 0
      ? 'Najpierw poznasz temat, a na koniec sprawdzisz się w kilku pytaniach.'
      : 'Przeczytasz ją w swoim tempie, bez pytań na koniec.';
  return `${lesson} na około ${time}. ${course}`;
}

export const resumeLine = (passed: number, total: number) =>
  `Wracasz tam, gdzie skończyłeś. ${
    passed > 0 ? `Masz już za sobą ${passed} z ${total} części lekcji.` : 'Reszta lekcji czeka.'
  }`;

export const checkIntroText = (questions: number) =>
  `Na koniec przed Tobą ${questionsLabel(questions)}. Odpowiadasz bez zaglądania do lekcji, a wynik zdecyduje o jej zaliczeniu.`;

/** The word alone. */
export const partsWord = (count: number) => pluralForm(count, 'część lekcji', 'części lekcji', 'części lekcji');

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
