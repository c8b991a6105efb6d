import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, ReduceMotion, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { RichText } from '#/content/inline/RichText';
import { plainText } from '#/content/inline/short-markup';
import type { AnswerVerdict, SessionItem } from '#/learning/sessions/types';
import { announce } from '#/platform/reading/announce';
import { haptic } from '#/platform/touch/haptics';
import { Icon, Pressable, Text, useReducedMotion } from '#/ui';
import { font, useTheme, type ColorKey } from '#/ui/theme';
import type { ItemResult } from '../question/types';

type Face = 'front' | 'back';

const { Never: reduceMotion } = ReduceMotion;
const AWAY = { duration: 150, easing: Easing.in(Easing.quad), reduceMotion };
const BACK = { duration: 190, easing: Easing.out(Easing.quad), reduceMotion };

/**
 * Turns a card over, also when it is revealed from outside. What stands on it changes while it is seen edge-on;
 * `onTurned` learns that the other side is there.
 */
function useFlip(revealed: boolean, onTurned: (face: Face) => void) {
  const reduced = useReducedMotion();
  const [turnedBack, turnBack] = useState(false);
  const wanted = revealed && !turnedBack ? 'back' : 'front';
  const [face, show] = useState<Face>(wanted);
  if (reduced && face !== wanted) show(wanted);
  const angle = useSharedValue(0);

  const before = useRef({ wanted, face });
  useEffect(() => {
    if (before.current.wanted === wanted) return;
    before.current.wanted = wanted;
    haptic.light();
    if (reduced) return;
    angle.set(
      withTiming(90, AWAY, (finished) => {
        'worklet';
        if (finished) scheduleOnRN(show, wanted);
      }),
    );
  }, [wanted, reduced, angle]);

  const turnIn = useEffectEvent(() => {
    onTurned(face);
    if (reduced) return;
    angle.set(-90);
    angle.set(withTiming(0, BACK));
  });
  useLayoutEffect(() => {
    if (before.current.face !== face) turnIn();
    before.current.face = face;
  }, [face]);

  const style = useAnimatedStyle(() => ({ transform: [{ perspective: 900 }, { rotateY: `${angle.get()}deg` }] }));
  // Until the other side is there, a second tap asks for the same one.
  return { face, turn: () => turnBack(face === 'back'), style };
}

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
