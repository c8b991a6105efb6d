import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { looksLikeCode } from '#/content/code/text';
import { plainText } from '#/content/inline/short-markup';
import { pairColors, Text, WithEnd } from '#/ui';
import { useLatest } from '#/ui/latest';
import { font, useTheme } from '#/ui/theme';
import type { AnswerWidgetProps } from '../question/types';
import { matchCells, tapAt, type MatchCell, type MatchSelection } from './matching';
import { spokenMark } from './rules';
import { Tile, TileText } from './Tile';

const SIDES = ['left', 'right'] as const;

/** Two columns, joined by a tap on an element and one on its partner. */
export function MatchAnswer({ item, response, onChange, result, frozen }: AnswerWidgetProps) {
  const [pick, setPick] = useState<MatchSelection | null>(null);
  const latestPick = useRef(pick);
  const draft = useLatest(response, onChange);
  const { pairs = {} } = response;
  const cells = matchCells(item.view, { pairs, pick, graded: result !== null, correct: result?.correct });
  const picked = pick && cells[pick.side][pick.place];

  const tap = (tapped: MatchSelection) => {
    const before = draft.now().pairs ?? {};
    const after = tapAt(item.view, { pairs: before, pick: latestPick.current }, tapped);
    latestPick.current = after.pick;
    setPick(after.pick);
    if (after.pairs !== before) draft.set({ pairs: after.pairs });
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

/** About as wide as a letter. */
const LETTER = 8.5;

const longestWord = (text: string) => Math.max(...text.split(/\s+/).map(({ length }) => length));

type CellProps = { cell: MatchCell; disabled: boolean; onTap: () => void };

function Cell({ cell: { text, state, pair, fix }, disabled, onTap }: CellProps) {
  const { c } = useTheme();
  const colors = pairColors(c);
  const color = pair < 0 ? undefined : colors[pair % colors.length];
  const isMarked = state === 'correct' || state === 'wrong';
  const isCode = looksLikeCode(text);
  const said = plainText(text, isCode);
  return (
    <View style={styles.place}>
      <Tile
        state={state}
        selected={state === 'selected'}
        label={said + (pair < 0 ? '' : `, para ${pair + 1}`) + spokenMark(state)}
        disabled={disabled}
        onPress={onTap}
        style={[styles.face, state === 'idle' && color && { borderColor: color, borderBottomColor: color }]}
      >
        <WithEnd
          // A long word needs the whole width, and the number goes below it.
          textWidth={LETTER * longestWord(said)}
          end={
            color &&
            !isMarked && (
              <View style={[styles.badge, { backgroundColor: color }]}>
                <Text variant="label" weight={700} tone="inherit" style={{ color: c.bg }}>
                  {pair + 1}
                </Text>
              </View>
            )
          }
          style={styles.content}
        >
          <TileText
            text={text}
            state={state}
            mono={isCode}
            // Half a phone has no room for longer words.
            maxFontSizeMultiplier={1.6}
            style={isCode ? styles.code : styles.text}
          />
        </WithEnd>
      </Tile>
      {fix !== null && (
        <Text variant="caption" tone="inherit" numberOfLines={2} style={{ color: c.okFg }}>
          → {plainText(fix, looksLikeCode(fix))}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  whole: { gap: 10 },
  columns: { flexDirection: 'row', gap: 10 },
  column: { flex: 1, gap: 10 },
  place: { gap: 4 },
  face: { paddingHorizontal: 10 },
  content: { flex: 1, columnGap: 8 },
  text: { fontFamily: font(500), fontSize: 15, lineHeight: 20 },
  code: { fontSize: 13.5, lineHeight: 20 },
  badge: {
    minWidth: 22,
    minHeight: 22,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderRadius: 11,
  },
});
