import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { plainText } from '../../../content/inline/simple';
import { Text } from '../../../ui';
import type { AnswerWidgetProps } from '../../questions/types';
import { Cell } from './Cell';
import { matchCells, type Pick, type Side } from './cells';
import { pairUp, unpair } from './pairs';

const SIDES = ['left', 'right'] as const;

/** Two columns, joined by a tap on an element and one on its partner. */
export function MatchAnswer({ item, response, onChange, result, frozen }: AnswerWidgetProps) {
  const [pick, setPick] = useState<Pick | null>(null);
  const { pairs = {} } = response;
  const cells = matchCells(item.view, { pairs, pick, graded: result !== null, correct: result?.correct });
  const textAt = ({ side, place }: Pick) => cells[side][place]?.text ?? '';

  const tap = (side: Side, place: number) => {
    const tapped = { side, place };
    const left = cells[side][place]?.left ?? null;
    if (left !== null) {
      onChange({ pairs: unpair(pairs, left) });
      setPick(tapped);
    } else if (pick?.side === side || !pick) {
      setPick(pick?.place === place ? null : tapped);
    } else {
      const [from, to] = side === 'left' ? [tapped, pick] : [pick, tapped];
      onChange({ pairs: pairUp(pairs, textAt(from), textAt(to), item.view.right ?? []) });
      setPick(null);
    }
  };

  return (
    <View style={styles.whole}>
      {!result && (
        <Text variant="caption" tone="muted3" aria-live="polite">
          {pick
            ? `Wybierz parę dla „${plainText(textAt(pick))}”.`
            : 'Stuknij element z lewej, potem jego parę z prawej.'}
        </Text>
      )}
      <View style={styles.columns}>
        {SIDES.map((side) => (
          <View key={side} style={styles.column}>
            {cells[side].map((cell, place) => (
              <Cell key={place} cell={cell} disabled={frozen || result !== null} onTap={() => tap(side, place)} />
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
