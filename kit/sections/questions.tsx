import { useState } from 'react';
import { View } from 'react-native';
import { Segmented } from '#/ui';
import Question, { STATES, type QuestionState } from '../Question';
import { SAMPLES } from '../questions';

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
