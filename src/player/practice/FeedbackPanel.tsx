/*
 * Shows the verdict on a graded response in a panel laid over the bottom of the page. The result
 * picks a tone, the tone picks an entry of LOOKS, and that entry names the theme colours used for
 * the panel and its text. The panel slides up when mounted, reads itself out unless that has
 * happened before, and reports its height so that the page beneath can make room. The explanation
 * scrolls, while the notice and the button stay outside the scrolling part and remain in reach.
 */
import { useEffect, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated, { Easing, ReduceMotion, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { Explanation } from '#/content/inline/Explanation';
import type { SessionItem } from '#/learning/sessions/types';
import { Button, CONTENT_MAX, Text, useReducedMotion, useReadOut } from '#/ui';
import { sentences } from '#/ui/text/sentences';
import { useTheme } from '#/ui/theme';
import { RightAnswer } from '../question/RightAnswer';
import { panelTone } from '../question/rules';
import { heardAnswer } from '../question/texts';
import type { ItemResult } from '../question/types';
import { feedbackHint, feedbackTitle } from './texts';
import { LOOKS, Verdict } from './Verdict';

/**
 * ReduceMotion.Never keeps Reanimated from applying the system setting by itself. usePanelMotion
 * already asks useReducedMotion and skips the animation, so the choice is made in one place.
 */
const RISE = { duration: 260, easing: Easing.out(Easing.cubic), reduceMotion: ReduceMotion.Never };

/**
 * One shared value drives both effects: 1 is down, 0 is in place. At 1 the panel sits 320 lower
 * with opacity 0.6, at 0.5 it is 160 lower with 0.8, and at 0 it is at rest and opaque.
 */
function usePanelMotion() {
  const reduced = useReducedMotion();
  // The starting value counts only on mount. With reduced motion it is 0 at once, so that not even
  // the first frame is shifted.
  const hidden = useSharedValue(reduced ? 0 : 1);
  useEffect(() => {
    // When reduced motion is turned on during the rise, the plain 0 replaces the running animation
    // and the panel is in place immediately.
    hidden.set(reduced ? 0 : withTiming(0, RISE));
  }, [hidden, reduced]);
  return useAnimatedStyle(() => ({
    opacity: 1 - 0.4 * hidden.get(),
    transform: [{ translateY: 320 * hidden.get() }],
  }));
}

type FeedbackPanelProps = {
  item: SessionItem;
  result: ItemResult;
  /** It was read out before. */
  isHeard?: boolean;
  /** How many responses in a row were right, this one too. */
  combo: number;
  /**
   * When false, Verdict gets 0 for both combo and points, whatever the result holds.
   */
  gamification: boolean;
  busy: boolean;
  bottomInset: number;
  /** What is left for it of the window. */
  maxHeight: number;
  /**
   * Gets the height of the whole panel, bottom inset included. The slide is a transform and
   * doesn't change the layout, so the final height is known while the panel is still rising.
   */
  onHeight: (height: number) => void;
  /** What went wrong since. */
  notice?: ReactNode;
  onNext: () => void;
};

/** Rises over the question once it is graded: how it went, why, and on to the next one. */
export function FeedbackPanel(props: FeedbackPanelProps) {
  const {
    item,
    result,
    isHeard = false,
    combo,
    gamification,
    busy,
    bottomInset,
    maxHeight,
    onHeight,
    notice,
    onNext,
  } = props;
  const { c } = useTheme();
  const rising = usePanelMotion();
  const tone = panelTone(result.result);
  const look = LOOKS[tone];
  // NEAR counts as missed here: the right answer is shown for it just as for WRONG.
  const isMissed = result.result === 'WRONG' || result.result === 'NEAR';
  // The type is tested, not the truth of the value, so a requeueOf of 0 still marks a repeated
  // question.
  const title = feedbackTitle(result.result, item.position, typeof item.requeueOf === 'number');
  const hint = feedbackHint(result.result, result.willReturn);
  // With isHeard nothing is read out, and the alert role and live region below are dropped too.
  // All of these have to go together, or a screen reader could repeat a verdict already heard.
  useReadOut(isHeard ? null : sentences(title, heardAnswer(item, result)), true);

  // The scrolling part gets maxHeight less 110, which leaves room for the button and the spacing.
  // A maxHeight of 496 gives it 386; one of 200 would give 90, so the floor of 120 applies and
  // keeps a few lines readable.
  return (
    <Animated.View
      role={isHeard ? undefined : 'alert'}
      aria-live={isHeard ? undefined : 'polite'}
      onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}
      style={[styles.panel, { backgroundColor: c[look.bg], borderColor: c[look.border] }, rising]}
    >
      <View style={[styles.column, { paddingBottom: 12 + bottomInset }]}>
        <ScrollView
          bounces={false}
          style={{ maxHeight: Math.max(120, maxHeight - 110) }}
          contentContainerStyle={styles.content}
        >
          <Verdict
            title={title}
            tone={tone}
            combo={gamification ? combo : 0}
            points={gamification ? result.points : 0}
          />
          {isMissed && <RightAnswer item={item} correct={result.correct} color={c[look.text]} />}
          {result.explanation && <Explanation text={result.explanation} />}
          {hint && (
            <Text variant="caption" weight={600} tone="inherit" style={{ color: c[look.text] }}>
              {hint}
            </Text>
          )}
        </ScrollView>
        {notice}
        <Button
          label="Dalej"
          variant="primary"
          size="lg"
          block
          iconRight="arrowRight"
          disabled={busy}
          onPress={onNext}
        />
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    borderTopWidth: 2,
    borderTopLeftRadius: 22,
    borderTopRightRadius: 22,
  },
  column: {
    width: '100%',
    maxWidth: CONTENT_MAX + 32,
    alignSelf: 'center',
    gap: 14,
    paddingTop: 16,
    paddingHorizontal: 16,
  },
  content: { gap: 12 },
});
