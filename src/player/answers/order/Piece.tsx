import { StyleSheet } from 'react-native';
import { indentOf } from '#/content/code/looks';
import { plainText } from '#/content/inline/simple';
import { MONO, Text, tileColors } from '#/ui';
import { useTheme } from '#/ui/theme';
import type { AnswerTileState } from '../tile/state';
import { Tile } from '../tile/Tile';
import { TileText } from '../tile/TileText';
import { WORD } from '../tile/word';

type PieceProps = {
  text: string;
  /** A word among others, not a whole line. */
  isWord: boolean;
  state: AnswerTileState;
  /** The place of a line in the answer. */
  number?: number;
  hint: string;
  /** The pieces among which quick taps are meant: a double tap takes no piece back. */
  group: string;
  disabled: boolean;
  onPress: () => void;
};

const hasMath = (text: string) => text.includes('$');

export function Piece({ text, isWord, state, number, hint, group, disabled, onPress }: PieceProps) {
  const { c } = useTheme();
  const color = { color: tileColors(c, state).fg };
  return (
    <Tile
      state={state}
      label={isWord || hasMath(text) ? plainText(text) : text}
      hint={hint}
      disabled={disabled}
      quickTaps={group}
      onPress={onPress}
      minHeight={isWord ? 48 : 46}
    >
      {number && (
        <Text variant="micro" tone="inherit" style={[styles.number, color]}>
          {number}
        </Text>
      )}
      {isWord ? <TileText text={text} state={state} style={WORD} /> : <Line text={text} state={state} />}
    </Tile>
  );
}

const MAX_INDENT = 12;
const COLUMN = 6;

/** Code keeps its stars and its place in the block; only a line with a formula is read as text. */
function Line({ text, state }: { text: string; state: AnswerTileState }) {
  const { c } = useTheme();
  const inset = { marginLeft: COLUMN * Math.min(indentOf(text), MAX_INDENT) };
  if (hasMath(text)) return <TileText text={text.trimStart()} state={state} style={inset} />;
  return (
    <Text tone="inherit" style={[styles.code, inset, { color: tileColors(c, state).fg }]}>
      {text.replace(/^[ \t]+/, '')}
    </Text>
  );
}

const styles = StyleSheet.create({
  number: { minWidth: 16, fontFamily: MONO },
  code: { flex: 1, fontFamily: MONO, fontSize: 13, lineHeight: 19 },
});
