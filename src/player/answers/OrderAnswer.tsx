import { useRef, type ComponentRef } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { indentOf } from '#/content/code/text';
import { plainText } from '#/content/inline/short-markup';
import { leaveButton } from '#/platform/focus/focus';
import { announce } from '#/platform/reading/announce';
import { MONO, Text, tileColors } from '#/ui';
import { useLatest } from '#/ui/latest';
import { radius, useTheme } from '#/ui/theme';
import type { AnswerWidgetProps } from '../question/types';
import { BETWEEN_LINES, ClosedPlace, Ghost, IN_ROW, useArrival, WORD } from './pool';
import { isLeft, tileState, usedFlags, type AnswerTileState } from './rules';
import { Tile, TileText } from './Tile';

/** Pieces tapped one by one into a row: words of a sentence, or whole lines. */
export function OrderAnswer({ item, response, onChange, result, frozen }: AnswerWidgetProps) {
  const { c } = useTheme();
  const { fade, zoom, glide } = useArrival();
  const { items: pool = [], mode } = item.view;
  const isWords = mode === 'TOKENS';
  const isCode = Boolean(item.code || item.view.code);
  const { items: placed = [] } = response;
  const used = usedFlags(pool, placed);
  const draft = useLatest(response, onChange);
  const strip = useRef<ComponentRef<typeof View>>(null);
  const nameOf = (items: readonly string[]) =>
    `Twoja kolejność: ${items.map((text) => spoken(text, isWords, isCode)).join(', ') || 'pusta'}`;
  const change = (items: string[]) => {
    draft.set({ items });
    announce(nameOf(items));
  };
  const add = (text: string) => {
    const { items = [] } = draft.now();
    if (isLeft(pool, items, text)) change([...items, text]);
  };
  const takeBack = (place: number) => {
    // Not to the piece that comes in its place: a second press would take that too.
    leaveButton(strip.current);
    change((draft.now().items ?? []).filter((_, other) => other !== place));
  };
  const right = result?.correct?.items;
  const isGraded = result !== null;
  const shared = { isWord: isWords, isCode, disabled: frozen || isGraded };
  const layout = isWords ? styles.words : styles.lines;

  return (
    <View style={styles.whole}>
      <View
        role="group"
        aria-label={nameOf(placed)}
        style={[
          styles.strip,
          layout,
          {
            minHeight: isWords ? 64 : 72,
            borderColor: placed.length > 0 ? c.lesBd : c.border2,
            backgroundColor: c.fill,
          },
        ]}
      >
        <View ref={strip} tabIndex={-1} style={styles.within} />
        {placed.length === 0 && (
          <Text variant="caption" tone="muted3">
            {isWords
              ? 'Stukaj słowa poniżej po kolei. Stuknięcie ułożonego zdejmuje je.'
              : 'Stukaj wiersze poniżej po kolei. Stuknięcie ułożonego zdejmuje go.'}
          </Text>
        )}
        {placed.map((text, index) => (
          <Animated.View key={`${index} ${text}`} entering={fade} layout={glide} style={IN_ROW}>
            <Piece
              {...shared}
              text={text}
              number={isWords ? undefined : index + 1}
              state={tileState(true, isGraded, right && right[index] === text)}
              hint="Stuknij, żeby zdjąć"
              onPress={() => takeBack(index)}
            />
          </Animated.View>
        ))}
      </View>
      <View style={[layout, isWords && styles.centred]}>
        {pool.map((text, index) => {
          if (used[index] && !isWords) return <ClosedPlace key={index} />;
          return used[index] ? (
            <Ghost key={index}>
              <TileText text={text} state="idle" style={WORD} />
            </Ghost>
          ) : (
            <Animated.View key={index} entering={zoom} layout={glide} style={IN_ROW}>
              <Piece
                {...shared}
                text={text}
                state={tileState(false, isGraded)}
                hint="Stuknij, żeby dołożyć"
                onPress={() => add(text)}
              />
            </Animated.View>
          );
        })}
      </View>
    </View>
  );
}

type PieceProps = {
  text: string;
  /** A word among others, not a whole line. */
  isWord: boolean;
  /** The question is on a program. */
  isCode: boolean;
  state: AnswerTileState;
  /** The place of a line in the response. */
  number?: number;
  hint: string;
  disabled: boolean;
  onPress: () => void;
};

const hasMath = (text: string) => text.includes('$');

const spoken = (text: string, isWord: boolean, isCode: boolean) =>
  isWord || (hasMath(text) && !isCode) ? plainText(text) : text;

function Piece({ text, isWord, isCode, state, number, hint, disabled, onPress }: PieceProps) {
  const { c } = useTheme();
  const color = { color: tileColors(c, state).fg };
  return (
    <Tile
      state={state}
      label={spoken(text, isWord, isCode)}
      hint={hint}
      disabled={disabled}
      onPress={onPress}
      minHeight={isWord ? 48 : 46}
    >
      {number && (
        <Text variant="micro" tone="inherit" style={[styles.number, color]}>
          {number}
        </Text>
      )}
      {isWord ? (
        <TileText text={text} state={state} style={WORD} />
      ) : (
        <Line text={text} isCode={isCode} state={state} />
      )}
    </Tile>
  );
}

const MAX_INDENT = 12;
const COLUMN = 6;

/** Code keeps its stars and its place in the block; only a line with a formula is read as text. */
function Line({ text, isCode, state }: Pick<PieceProps, 'text' | 'isCode' | 'state'>) {
  const { c } = useTheme();
  const inset = { marginLeft: COLUMN * Math.min(indentOf(text), MAX_INDENT) };
  if (hasMath(text) && !isCode) return <TileText text={text.trimStart()} state={state} style={inset} />;
  return (
    <Text tone="inherit" style={[styles.code, inset, { color: tileColors(c, state).fg }]}>
      {text.replace(/^[ \t]+/, '')}
    </Text>
  );
}

const styles = StyleSheet.create({
  whole: { gap: 16 },
  strip: { padding: 10, borderWidth: 2, borderStyle: 'dashed', borderRadius: radius.card },
  within: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  lines: { gap: BETWEEN_LINES },
  words: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  centred: { justifyContent: 'center' },
  number: { minWidth: 16, fontFamily: MONO },
  code: { flex: 1, fontFamily: MONO, fontSize: 13, lineHeight: 19 },
});
