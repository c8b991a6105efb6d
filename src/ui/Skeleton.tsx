import { useEffect } from 'react';
import { View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { useReducedMotion } from '../platform/motion';
import { radius, space, useTheme } from './theme';

const fade = { duration: 900, easing: Easing.inOut(Easing.quad), reduceMotion: ReduceMotion.Never };

/** Placeholder rows while data loads. */
export function Skeleton({ rows = 3, height = 56 }: { rows?: number; height?: number }) {
  const { c } = useTheme();
  const reduced = useReducedMotion();
  const opacity = useSharedValue(1);

  useEffect(() => {
    if (reduced) return;
    opacity.set(withRepeat(withTiming(0.55, fade), -1, true, undefined, ReduceMotion.Never));
    return () => {
      cancelAnimation(opacity);
      opacity.set(1);
    };
  }, [reduced, opacity]);

  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <View accessible role="progressbar" aria-label="Ładowanie" aria-busy>
      <Animated.View style={[{ gap: space.sm }, pulse]}>
        {Array.from({ length: rows }, (_, place) => (
          <View
            key={place}
            style={{
              height,
              // On a light page the fill alone can hardly be seen.
              borderWidth: 1,
              borderColor: c.line,
              borderRadius: radius.panel,
              backgroundColor: c.fill,
              opacity: Math.max(0.1, 1 - 0.18 * place),
            }}
          />
        ))}
      </Animated.View>
    </View>
  );
}
