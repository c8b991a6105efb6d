import { useEffect, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import {
  createAnimatedComponent,
  Easing,
  ReduceMotion,
  useAnimatedProps,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Circle } from 'react-native-svg';
import { useTheme } from './theme';

const AnimatedCircle = createAnimatedComponent(Circle);

type ProgressRingProps = {
  /** From 0 to 1. */
  value: number;
  size?: number;
  stroke?: number;
  color?: string;
  track?: string;
  /** How long the way to a new value takes. Callers give 0 where motion is reduced. */
  duration?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export function ProgressRing({
  value,
  size = 56,
  stroke = 6,
  color,
  track,
  duration = 700,
  style,
  children,
}: ProgressRingProps) {
  const { c } = useTheme();
  const shown = useSharedValue(0);
  const target = Math.min(1, Math.max(0, value));
  useEffect(() => {
    const motion = { duration, easing: Easing.out(Easing.cubic), reduceMotion: ReduceMotion.Never };
    shown.set(duration > 0 ? withTiming(target, motion) : target);
  }, [shown, target, duration]);

  const radius = (size - stroke) / 2;
  const length = 2 * Math.PI * radius;
  const arc = useAnimatedProps(() => ({ strokeDashoffset: length * (1 - shown.get()) }));
  const circle = { cx: size / 2, cy: size / 2, r: radius, strokeWidth: stroke, fill: 'none' };

  return (
    <View style={[styles.box, { width: size, height: size }, style]}>
      <Svg width={size} height={size} style={styles.ring} aria-hidden>
        <Circle {...circle} stroke={track ?? c.line} />
        <AnimatedCircle
          {...circle}
          stroke={color ?? c.lime}
          strokeLinecap="round"
          strokeDasharray={[length, length]}
          animatedProps={arc}
        />
      </Svg>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  // The arc begins at the top.
  ring: { position: 'absolute', transform: [{ rotate: '-90deg' }] },
});
