import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';

export const RAYS = 10;

const FLIGHT = { duration: 700, easing: Easing.out(Easing.quad) };
const FADES_FROM = 0.6;

/** One spark of the burst around a right answer. `scale` is that of the badge's drawing. */
export function Ray({ index, color, scale }: { index: number; color: string; scale: number }) {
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
