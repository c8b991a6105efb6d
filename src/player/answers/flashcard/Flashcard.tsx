import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { RichText } from '#/content/inline/RichText';
import { plainText } from '#/content/inline/simple';
import type { AnswerVerdict, SessionItem } from '#/learning/sessions/types';
import { announce } from '#/platform/reading/announce';
import type { ItemResult } from '#/player/questions/types';
import { Icon, Pressable, Text } from '#/ui';
import { font, useTheme, type ColorKey } from '#/ui/theme';
import { useFlip } from './flip';

type FlashcardProps = {
  item: SessionItem;
  /** The answer may be seen. The player then asks whether it was known. */
  revealed: boolean;
  onReveal: () => void;
  result: ItemResult | null;
};

const EDGES: Partial<Record<AnswerVerdict, ColorKey>> = { KNOWN: 'okBd', UNKNOWN: 'border2' };

export function Flashcard({ item, revealed, onReveal, result }: FlashcardProps) {
  const { c } = useTheme();
  const front = item.view.front || item.prompt;
  const { back = '' } = item.view;
  const nameOf = (side: 'front' | 'back') =>
    side === 'back' ? `Odpowiedź: ${plainText(back)}` : `Fiszka: ${plainText(front)}`;
  const { face, turn, style } = useFlip(revealed, (side) => announce(nameOf(side)));
  const isBack = face === 'back';
  const edge = (result && EDGES[result.result]) ?? (isBack ? 'lesBd' : 'border');

  return (
    <Pressable
      role="button"
      aria-label={nameOf(face)}
      accessibilityHint={revealed ? 'Stuknij, żeby obrócić kartę' : 'Stuknij, żeby zobaczyć odpowiedź'}
      onPress={revealed ? turn : onReveal}
    >
      <Animated.View
        style={[styles.card, { borderColor: c[edge], backgroundColor: isBack ? c.fill : c.surface }, style]}
      >
        <View style={styles.top}>
          <Text variant="label" upper tone={isBack ? 'info' : 'muted3'}>
            {isBack ? 'Odpowiedź' : 'Pytanie'}
          </Text>
          <Icon name="flip" size={16} color={c.muted3} />
        </View>
        <View style={styles.middle}>
          {isBack ? (
            <RichText text={back} style={styles.back} />
          ) : (
            <RichText text={front} tone="hi" style={styles.front} />
          )}
        </View>
        {!revealed && (
          <Text variant="caption" tone="muted3" align="center">
            Pomyśl, zanim odwrócisz.
          </Text>
        )}
      </Animated.View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    minHeight: 230,
    gap: 14,
    paddingHorizontal: 22,
    paddingVertical: 20,
    borderWidth: 2,
    borderBottomWidth: 5,
    borderRadius: 22,
  },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  middle: { flex: 1, justifyContent: 'center' },
  front: { fontFamily: font(700), fontSize: 22, lineHeight: 30, textAlign: 'center' },
  back: { fontFamily: font(500), fontSize: 18, lineHeight: 27 },
});
