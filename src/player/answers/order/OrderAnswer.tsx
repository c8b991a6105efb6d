import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import type { AnswerWidgetProps } from '#/player/questions/types';
import { Text } from '#/ui';
import { radius, useTheme } from '#/ui/theme';
import { useAnswer } from '../answer';
import { useArrival } from '../arrival';
import { isLeft, usedFlags } from '../pool';
import { Ghost } from '../tile/Ghost';
import { tileState } from '../tile/state';
import { TileText } from '../tile/TileText';
import { WORD } from '../tile/word';
import { Piece } from './Piece';

/** Pieces tapped one by one into a row: words of a sentence, or whole lines. */
export function OrderAnswer({ item, response, onChange, result, frozen }: AnswerWidgetProps) {
  const { c } = useTheme();
  const id = useId();
  const { fade, zoom, glide } = useArrival();
  const { items: pool = [], mode } = item.view;
  const isWords = mode === 'TOKENS';
  const { items: placed = [] } = response;
  const used = usedFlags(pool, placed);
  const answer = useAnswer({ response, onChange });
  const add = (text: string) => {
    const { items = [] } = answer.now();
    if (isLeft(pool, items, text)) answer.set({ items: [...items, text] });
  };
  const takeBack = (place: number) =>
    answer.set({ items: (answer.now().items ?? []).filter((_, other) => other !== place) });
  const right = result?.correct?.items;
  const isGraded = result !== null;
  const shared = { isWord: isWords, disabled: frozen || isGraded };
  const layout = isWords ? styles.words : styles.lines;

  return (
    <View style={styles.whole}>
      <View
        role="group"
        aria-label={`Twoja kolejność: ${placed.join(', ') || 'pusta'}`}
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
        {placed.length === 0 && (
          <Text variant="caption" tone="muted3">
            {isWords
              ? 'Stukaj słowa poniżej po kolei. Stuknięcie ułożonego zdejmuje je.'
              : 'Stukaj wiersze poniżej po kolei. Stuknięcie ułożonego zdejmuje go.'}
          </Text>
        )}
        {placed.map((text, index) => (
          <Animated.View key={`${index} ${text}`} entering={fade} layout={glide}>
            <Piece
              {...shared}
              text={text}
              number={isWords ? undefined : index + 1}
              state={tileState(true, isGraded, right && right[index] === text)}
              hint="Stuknij, żeby zdjąć"
              group={`${id} placed`}
              onPress={() => takeBack(index)}
            />
          </Animated.View>
        ))}
      </View>
      <View style={[layout, isWords && styles.centred]}>
        {pool.map((text, index) => {
          if (used[index] && !isWords) return null;
          return used[index] ? (
            <Ghost key={index}>
              <TileText text={text} state="idle" style={WORD} />
            </Ghost>
          ) : (
            <Animated.View key={index} entering={zoom} layout={glide}>
              <Piece
                {...shared}
                text={text}
                state={tileState(false, isGraded)}
                hint="Stuknij, żeby dołożyć"
                group={`${id} pool`}
                onPress={() => add(text)}
              />
            </Animated.View>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  whole: { gap: 16 },
  strip: { padding: 10, borderWidth: 2, borderStyle: 'dashed', borderRadius: radius.card },
  lines: { gap: 8 },
  words: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  centred: { justifyContent: 'center' },
});
