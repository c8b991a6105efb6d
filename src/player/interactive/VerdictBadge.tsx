import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  createAnimatedComponent,
  Easing,
  ReduceMotion,
  useAnimatedProps,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Circle, Path } from 'react-native-svg';
import type { AnswerVerdict } from '#/learning/sessions/types';
import { useReducedMotion } from '#/ui';
import { useTheme } from '#/ui/theme';
import type { FeedbackTone } from './texts';

const AnimatedCircle = createAnimatedComponent(Circle);
const AnimatedPath = createAnimatedComponent(Path);

const BADGE = 46;
/** The side of the square that it is drawn in. */
const BOX = 60;
/** Long enough for the whole line. */
const RING_DASH = 140;
const MARK_DASH = 40;

const TICK = 'M20 31l7 7 13-15';
const CROSS = 'M22 22l16 16M38 22L22 38';

/** Has a line draw itself, once. */
function useDrawn(dash: number, delay: number, duration: number) {
  const reduced = useReducedMotion();
  const left = useSharedValue(reduced ? 0 : dash);
  useEffect(() => {
    const drawing = withTiming(0, { duration, easing: Easing.out(Easing.cubic) });
    left.set(reduced ? 0 : withDelay(delay, drawing, ReduceMotion.Never));
  }, [left, reduced, delay, duration]);
  return useAnimatedProps(() => ({ strokeDashoffset: left.get() }));
}

type VerdictBadgeProps = { tone: FeedbackTone; result: AnswerVerdict; color: string };

/** A ring draws itself, then a tick or a cross; a right response throws sparks. */
export function VerdictBadge({ tone, result, color }: VerdictBadgeProps) {
  const { c } = useTheme();
  const reduced = useReducedMotion();
  const ring = useDrawn(RING_DASH, 0, 500);
  const mark = useDrawn(MARK_DASH, 350, 400);
  const isCross = tone === 'bad' || result === 'UNKNOWN';
  const line = { fill: 'none', stroke: color, strokeLinecap: 'round' } as const;
  return (
    <View style={{ width: BADGE, height: BADGE }} aria-hidden>
      {tone === 'good' &&
        !reduced &&
        Array.from({ length: RAYS }, (_, index) => (
          <Ray key={index} index={index} color={index % 2 === 0 ? c.okFg : c.gold} scale={BADGE / BOX} />
        ))}
      <Svg width={BADGE} height={BADGE} viewBox={`0 0 ${BOX} ${BOX}`}>
        <AnimatedCircle
          {...line}
          cx={30}
          cy={30}
          r={22}
          strokeWidth={3.5}
          strokeDasharray={[RING_DASH, RING_DASH]}
          transform="rotate(-90 30 30)"
          animatedProps={ring}
        />
        <AnimatedPath
          {...line}
          d={isCross ? CROSS : TICK}
          strokeWidth={4}
          strokeLinejoin="round"
          strokeDasharray={[MARK_DASH, MARK_DASH]}
          animatedProps={mark}
        />
      </Svg>
    </View>
  );
}

const RAYS = 10;

const FLIGHT = { duration: 700, easing: Easing.out(Easing.quad) };
const FADES_FROM = 0.6;

/** One spark of the burst around a right response. `scale` is that of the badge's drawing. */
function Ray({ index, color, scale }: { index: number; color: string; scale: number }) {
  const flight = useSharedValue(0);
  useEffect(() => {
    flight.set(withDelay(250, withTiming(1, FLIGHT), ReduceMotion.Never));
  }, [flight]);
  const flying = useAnimatedStyle(() => {
    const done = flight.get();
    const fading = done < FADES_FROM ? 1 : (1 - done) / (1 - FADES_FROM);
    return {
      opacity: done === 0 ? 0 : fading,
      transform: [
        { rotate: `${(360 / RAYS) * index}deg` },
        { translateY: -(10 + 17 * done) * scale },
        { scale: 0.2 + 0.8 * done },
      ],
    };
  });
  return <Animated.View style={[styles.ray, { backgroundColor: color }, flying]} />;
}

const styles = StyleSheet.create({
  ray: { position: 'absolute', top: 18.5, left: 21.5, width: 3, height: 9, borderRadius: 1.5, pointerEvents: 'none' },
});
