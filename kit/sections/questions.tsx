// Questions as the players show them, but graded here: a response is right if it is the sample's.

import { useState } from 'react';
import { View } from 'react-native';
import type { AnswerVerdict, QuestionResponse } from '#/learning/sessions/types';
import { QuestionView } from '#/player/question/QuestionView';
import { hasAnswer, panelTone } from '#/player/question/rules';
import type { ItemResult } from '#/player/question/types';
import { Button, Segmented } from '#/ui';
import Part from '../Part';
import { SAMPLES, type Sample } from '../questions';

const STATES = ['open', 'chosen', 'right', 'wrong', 'kept'] as const;
type QuestionState = (typeof STATES)[number];

const partsOf = ({ optionIds = [], pairs = {}, ...rest }: QuestionResponse) => [
  JSON.stringify(rest),
  ...optionIds,
  ...Object.entries(pairs).map(String),
];

/** The order in which options were chosen, or pairs joined, changes nothing. */
function alike(one: QuestionResponse, other: QuestionResponse): boolean {
  const [parts, others] = [partsOf(one), partsOf(other)];
  return parts.length === others.length && parts.every((part) => others.includes(part));
}

function verdictOf({ item, right }: Sample, response: QuestionResponse): AnswerVerdict {
  const isRight = alike(response, right);
  if (item.type === 'FLASHCARD') return isRight ? 'KNOWN' : 'UNKNOWN';
  return isRight ? 'CORRECT' : 'WRONG';
}

const resultOf = (sample: Sample, result: AnswerVerdict): ItemResult => ({
  result,
  correct: result === 'RECORDED' ? undefined : sample.correct,
  explanation: sample.explanation,
  points: result === 'CORRECT' ? 10 : 0,
  willReturn: result === 'WRONG',
});

function startOf(sample: Sample, state: QuestionState) {
  const response = state === 'open' ? {} : sample[state === 'wrong' ? 'wrong' : 'right'];
  if (state === 'open' || state === 'chosen') return { response, result: null };
  return { response, result: resultOf(sample, state === 'kept' ? 'RECORDED' : verdictOf(sample, response)) };
}

/** Give each state its own `key`. */
function Question({ sample, state }: { sample: Sample; state: QuestionState }) {
  const { name, item } = sample;
  const [{ response, result }, set] = useState(() => startOf(sample, state));
  const [revealed, reveal] = useState(result !== null);
  const [flagged, flag] = useState(false);
  const check = (given?: QuestionResponse) =>
    set((now) => {
      const next = given ?? now.response;
      if (now.result || !hasAnswer(item.type, item.view, next)) return now;
      return { response: next, result: resultOf(sample, verdictOf(sample, next)) };
    });
  return (
    <Part name={result ? `${name}: ${result.result}` : name} stack>
      <QuestionView
        item={item}
        response={response}
        onChange={(next) => set((now) => ({ ...now, response: next }))}
        result={result}
        onSubmit={() => check()}
        frozen={false}
        lessonTitle={item.requeueOf === undefined ? null : 'Listy'}
        flagged={flagged}
        onFlag={() => flag(true)}
        feedbackSeq={result ? 1 : 0}
        tone={result && panelTone(result.result)}
        revealed={revealed}
        onReveal={() => reveal(true)}
      />
      {!result && item.type === 'FLASHCARD' && revealed && (
        <Button label="Znam" onPress={() => check({ known: true })} />
      )}
      {!result && item.type !== 'FLASHCARD' && (
        <Button
          label="Sprawdź"
          accessibilityLabel={`Sprawdź: ${name}`}
          disabled={!hasAnswer(item.type, item.view, response)}
          onPress={() => check()}
        />
      )}
    </Part>
  );
}

export default function Questions() {
  const [state, setState] = useState<QuestionState>('open');
  return (
    <View style={{ gap: 32, width: '100%', maxWidth: 600, alignSelf: 'center' }}>
      <Segmented
        items={STATES.map((id) => ({ id, label: id }))}
        value={state}
        onChange={setState}
        accessibilityLabel="State"
      />
      {SAMPLES.map((sample) => (
        <Question key={`${sample.name} ${state}`} sample={sample} state={state} />
      ))}
    </View>
  );
}
