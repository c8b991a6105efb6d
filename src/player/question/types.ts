// What passes between a question on screen and the player that shows it.

import type { QuestionResponse, ResponseVerdict, SessionItem } from '#/learning/sessions/types';

/** The school's verdict on one question, as it is shown. */
export type ItemResult = ResponseVerdict & {
  points: number;
  /** The question comes once more, at the end of the session. */
  willReturn: boolean;
};

/**
 * What every answer widget is given, but for the flashcard. A widget shows what it gets and tells each change: it keeps
 * no response, grades nothing and sends nothing.
 */
export type AnswerWidgetProps = {
  item: SessionItem;
  /** The response so far. It may hold nothing yet. */
  response: QuestionResponse;
  /** Takes a whole new response, which replaces the one before. */
  onChange: (response: QuestionResponse) => void;
  result: ItemResult | null;
  /** The keyboard's last key was pressed. The player sends the response if it is complete. */
  onSubmit?: () => void;
  /** The response is on its way: it is shown as it stands, and nothing changes it. */
  frozen: boolean;
};
