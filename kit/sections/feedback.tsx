import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { AnswerVerdict } from '#/learning/sessions/types';
import { FeedbackPanel } from '#/player/practice/FeedbackPanel';
import { useTheme } from '#/ui/theme';
import Part from '../Part';
import { SAMPLES } from '../questions';

const SHOWN: [sample: string, verdict: AnswerVerdict, combo: number][] = [
  ['One option', 'CORRECT', 4],
  ['A typed text', 'NEAR', 1],
  ['One option', 'WRONG', 0],
  ['Lines in their order', 'WRONG', 0],
  ['Pairs', 'WRONG', 0],
  ['A flashcard', 'KNOWN', 2],
  ['A flashcard', 'UNKNOWN', 0],
];

export default function Feedback() {
  return SHOWN.map(([name, verdict, combo]) => (
    <Part key={name + verdict} name={`${verdict}: ${name}`} stack>
      <Window name={name} verdict={verdict} combo={combo} />
    </Part>
  ));
}

function Window({ name, verdict, combo }: { name: string; verdict: AnswerVerdict; combo: number }) {
  const { c } = useTheme();
  const [height, setHeight] = useState(0);
  const [round, again] = useState(0);
  const sample = SAMPLES.find((one) => one.name === name);
  if (!sample) return null;
  const { item, correct, explanation } = sample;
  const points = verdict === 'CORRECT' || verdict === 'KNOWN' ? 10 : 0;
  return (
    <View style={[styles.window, { height: Math.max(200, height + 20), borderColor: c.line }]}>
      <FeedbackPanel
        key={round}
        item={item}
        result={{ result: verdict, correct, explanation, points, willReturn: verdict === 'WRONG' }}
        combo={combo}
        gamification
        busy={false}
        bottomInset={0}
        maxHeight={0.62 * 740}
        onHeight={setHeight}
        onNext={() => again(round + 1)}
      />
    </View>
  );
}

const styles = StyleSheet.create({ window: { borderWidth: 1, overflow: 'hidden' } });
