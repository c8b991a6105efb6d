import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { looksLikeCode } from '#/content/code/looks';
import { plainText } from '#/content/inline/simple';
import type { AnswerWidgetProps } from '#/player/questions/types';
import { Text } from '#/ui';
import { useAnswer } from '../answer';
import { Cell } from './Cell';
import { matchCells } from './cells';
import { tapAt, type Pick } from './tap';

const SIDES = ['left', 'right'] as const;

/** Two columns, joined by a tap on an element and one on its partner. */
export function MatchAnswer({ item, response, onChange, result, frozen }: AnswerWidgetProps) {
  const [pick, setPick] = useState<Pick | null>(null);
  const latestPick = useRef(pick);
  const answer = useAnswer({ response, onChange });
  const { pairs = {} } = response;
  const cells = matchCells(item.view, { pairs, pick, graded: result !== null, correct: result?.correct });
  const picked = pick && cells[pick.side][pick.place];

  const tap = (tapped: Pick) => {
    const before = answer.now().pairs ?? {};
    const after = tapAt(item.view, { pairs: before, pick: latestPick.current }, tapped);
    latestPick.current = after.pick;
    setPick(after.pick);
    if (after.pairs !== before) answer.set({ pairs: after.pairs });
  };

  return (
    <View style={styles.whole}>
      {!result && (
        <Text variant="caption" tone="muted3" aria-live="polite">
          {picked
            ? `Wybierz parę dla „${plainText(picked.text, looksLikeCode(picked.text))}”.`
            : 'Stuknij element z lewej, potem jego parę z prawej.'}
        </Text>
      )}
      <View style={styles.columns}>
        {SIDES.map((side) => (
          <View key={side} style={styles.column}>
            {cells[side].map((cell, index) => (
              <Cell
                key={index}
                cell={cell}
                disabled={frozen || result !== null}
                onTap={() => tap({ side, place: index })}
              />
            ))}
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  whole: { gap: 10 },
  columns: { flexDirection: 'row', gap: 10 },
  column: { flex: 1, gap: 10 },
});
