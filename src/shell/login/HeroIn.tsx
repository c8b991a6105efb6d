import { useEffect, useState, type ReactNode } from 'react';
import { Animated, Easing, Platform, type StyleProp, type ViewStyle } from 'react-native';

const RISE = 22;
// React Native's own animation: with Reanimated, a browser would load a whole library before the login.
const timing = {
  toValue: 1,
  duration: 600,
  easing: Easing.bezier(0.2, 0.7, 0.2, 1),
  useNativeDriver: Platform.OS !== 'web',
};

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
  const [progress] = useState(() => new Animated.Value(reduced ? 1 : 0));
  const [arrived, setArrived] = useState(reduced);
  const isWaiting = interactiveAfter && !arrived && !reduced;

  useEffect(() => {
    if (reduced) return progress.setValue(1);
    const entrance = Animated.timing(progress, { ...timing, delay });
    entrance.start(({ finished }) => setArrived((before) => before || finished));
    return () => entrance.stop();
  }, [delay, reduced, progress]);

  const motion = {
    opacity: progress,
    transform: [{ translateY: progress.interpolate({ inputRange: [0, 1], outputRange: [RISE, 0] }) }],
  };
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
