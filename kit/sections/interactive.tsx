import type { AnswerVerdict, SessionSummary } from '#/learning/sessions/types';
import { FeedbackCard } from '#/player/interactive/FeedbackCard';
import { InteractiveResult } from '#/player/interactive/Result';
import { LessonWelcome } from '#/player/interactive/Welcome';
import Part from '../Part';
import { SAMPLES } from '../questions';

const SHOWN: [sample: string, verdict: AnswerVerdict][] = [
  ['One option', 'CORRECT'],
  ['A typed text', 'NEAR'],
  ['Pairs', 'WRONG'],
  ['Lines in their order', 'WRONG'],
  ['A flashcard', 'KNOWN'],
  ['A flashcard', 'UNKNOWN'],
  ['One option', 'RECORDED'],
];

const MORE = {
  supportQuote: 'Kto dzieli czekoladę na pół, temu zostaje okruszek.',
  optionRationales: { a: '**3**, bo reszta przepada.', b: '`3.5` daje zwykłe dzielenie.', c: ' ' },
};

const MISSED: SessionSummary = {
  sessionId: '',
  kind: 'INTERACTIVE',
  total: 14,
  correct: 5,
  points: 45,
  perfect: false,
  streak: { days: 8, extendedToday: true },
  dailyGoal: { goal: 2, done: 1 },
  mastery: [],
  mistakes: [],
  test: null,
  quiz: { scorePct: 33.4, passed: false, passPercent: 60, lessonCompleted: false },
  interactive: { fragments: [{ fragmentId: 'a', retrievability: 0.385 }], weakestDueAt: '2026-03-09T12:00:00Z' },
};

export default function Interactive() {
  return (
    <>
      <Part name="LessonWelcome, resumed" stack>
        <LessonWelcome
          resumed
          title="Konstantynopolitańczykowianeczka i inne zmienne o długich nazwach"
          moduleTitle="Pierwsze syknięcia"
          lessonNumber={3}
          lessonCount={12}
          topics={['Nazwa i wartość', ' ', 'Napisy, liczby i to, co dzieje się, gdy ktoś je do siebie doda', 'print']}
          minutes={12}
          screens={20}
          questions={14}
          streakDays={1}
          passed={1}
          total={3}
        />
      </Part>
      {SHOWN.map(([name, result]) => {
        const { item, correct, explanation } = SAMPLES.find((one) => one.name === name)!;
        const response = { position: item.position, result, correct, explanation, ...(name === 'One option' && MORE) };
        return (
          <Part key={name + result} name={`FeedbackCard, ${result}: ${name}`} stack>
            <FeedbackCard item={item} response={response} />
          </Part>
        );
      })}
      <Part name="InteractiveResult, not passed" stack>
        <InteractiveResult summary={MISSED} titles={new Map()} lessonTitle={null} parts={1} />
      </Part>
    </>
  );
}
