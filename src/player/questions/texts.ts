import type { QuestionType } from '#/learning/sessions/types';

export const INSTRUCTION: Record<QuestionType, string> = {
  SINGLE: 'Wybierz jedną odpowiedź',
  MULTI: 'Zaznacz wszystkie poprawne',
  TRUE_FALSE: 'Prawda czy fałsz?',
  TEXT: 'Wpisz odpowiedź',
  NUMBER: 'Wpisz liczbę',
  GAPS: 'Uzupełnij luki',
  ORDER: 'Ułóż w kolejności',
  MATCH: 'Połącz w pary',
  FLASHCARD: 'Przypomnij sobie odpowiedź',
};

/** The longest text that the server takes: a typed answer, or what is said of a question. */
export const MAX_TEXT = 1000;
