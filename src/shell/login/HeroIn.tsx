import { useEffect, useState, type ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

const RISE = 22;
const timing = { duration: 600, easing: Easing.bezier(0.2, 0.7, 0.2, 1), reduceMotion: ReduceMotion.Never };

type HeroInProps = {
  delay: number;
  /** Shows the content at once. */
  reduced: boolean;
  /** Takes no touches, and is not read out, before it has arrived. */
  interactiveAfter?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** Lets its content rise into place. */
export function HeroIn({ delay, reduced, interactiveAfter = false, style, children }: HeroInProps) {
  const progress = useSharedValue(reduced ? 1 : 0);
  const [arrived, setArrived] = useState(reduced);
  const isWaiting = interactiveAfter && !arrived && !reduced;

  useEffect(() => {
    const arrive = (finished?: boolean) => {
      'worklet';
      if (finished) scheduleOnRN(setArrived, true);
    };
    progress.set(reduced ? 1 : withDelay(delay, withTiming(1, timing, arrive), ReduceMotion.Never));
  }, [delay, reduced, progress]);

  const motion = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ translateY: (1 - progress.get()) * RISE }],
  }));
  return (
    <Animated.View
      style={[style, motion, isWaiting && { pointerEvents: 'none' }]}
      aria-hidden={isWaiting}
      importantForAccessibility={isWaiting ? 'no-hide-descendants' : 'auto'}
    >
      {children}
    </Animated.View>
  );
}
