import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Circle, Svg } from '#/platform/svg';
import { useTheme } from '../theme';
import { ProgressArc } from './ProgressArc';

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
  const circle = { cx: size / 2, cy: size / 2, r: (size - stroke) / 2, strokeWidth: stroke, fill: 'none' };

  return (
    <View style={[styles.box, { width: size, height: size }, style]}>
      <Svg width={size} height={size} viewBox={`0 0 ${size} ${size}`} style={styles.ring} aria-hidden>
        <Circle {...circle} stroke={track ?? c.line} />
        <ProgressArc {...circle} stroke={color ?? c.lime} value={Math.min(1, Math.max(0, value))} duration={duration} />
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
