import type { AnswerResult, QuestionResponse, SessionItem } from '#/learning/sessions/types';
import { hasAnswer, isKnownQuestionType } from '../question/rules';
import type { BarAction } from './StepPage';
import { isLessonPhase } from './steps';

type QuestionWays = { busy: boolean; send: (response: QuestionResponse) => void; onLeave: () => void };

/** How the question on screen can be answered. */
export function questionActions(item: SessionItem, draft: QuestionResponse, ways: QuestionWays): BarAction[] {
  const { busy, send, onLeave } = ways;
  // The lesson can't go past a question that this version of the app doesn't know.
  if (!isKnownQuestionType(item.type))
    return [{ key: 'leave', label: 'Wróć do Nauki', variant: 'primary', onPress: onLeave }];
  if (item.type === 'FLASHCARD') {
    return [
      {
        key: 'unknown',
        label: 'Nie znam',
        variant: 'secondary',
        disabled: busy,
        onPress: () => send({ known: false }),
      },
      { key: 'known', label: 'Znam', variant: 'primary', disabled: busy, onPress: () => send({ known: true }) },
    ];
  }
  const isReady = hasAnswer(item.type, item.view, draft);
  return [
    {
      key: 'check',
      label: busy ? 'Sprawdzam…' : 'Sprawdź',
      variant: 'primary',
      disabled: busy || !isReady,
      onPress: () => send(draft),
    },
  ];
}

type FeedbackWays = { busy: boolean; onRestudy: () => void; onNext: () => void };

/** Where one can go once the response is graded. */
export function feedbackActions(item: SessionItem, result: AnswerResult, ways: FeedbackWays): BarAction[] {
  const { busy, onRestudy, onNext } = ways;
  const next: BarAction = { key: 'next', label: 'Dalej', variant: 'primary', loading: busy, onPress: onNext };
  if (!isLessonPhase(item) || !result.returnTo) return [next];
  return [
    { key: 'restudy', label: 'Przeczytaj jeszcze raz', variant: 'secondary', disabled: busy, onPress: onRestudy },
    next,
  ];
}
