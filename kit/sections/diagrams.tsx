import { useState } from 'react';
import { View } from 'react-native';
import { DiagramScreenView } from '#/content/diagrams/DiagramScreenView';
import { Button } from '#/ui';
import { BROKEN, LONG_WORDS, LOOP, MOON, ORDER, TEAM, TWENTY } from '../diagrams';
import Part from '../Part';

export default function Diagrams() {
  const [round, setRound] = useState(0);
  return (
    <>
      <Part name="3 nodes" stack>
        <View key={round}>
          <DiagramScreenView screen={LOOP} />
        </View>
        <Button size="sm" label="Jeszcze raz" onPress={() => setRound(round + 1)} />
      </Part>
      <Part name="8 nodes, one marked" stack>
        <DiagramScreenView screen={ORDER} highlightAnchor="anchor" />
      </Part>
      <Part name="Cycles" stack>
        <DiagramScreenView still screen={MOON} />
        <DiagramScreenView still screen={TEAM} />
      </Part>
      <Part name="20 nodes" stack>
        <DiagramScreenView still screen={TWENTY} />
      </Part>
      <Part name="Long words" stack>
        <DiagramScreenView still screen={LONG_WORDS} />
      </Part>
      <Part name="Broken, empty" stack>
        <DiagramScreenView still screen={BROKEN} />
        <DiagramScreenView still screen={{ id: 'empty', type: 'DIAGRAM' }} />
      </Part>
    </>
  );
}
