import { View } from 'react-native';
import { Circle, Defs, Line, LinearGradient, Stop, Svg } from '#/platform/svg';
import { Text } from '../text/Text';
import { brand, font, useTheme } from '../theme';
import { useGradientId } from './gradient-id';

type LogoProps = { size?: number; color?: string };

/** A bowl and a stem that read as the letter p. */
export function LogoMark({ size = 32, color }: LogoProps) {
  const { c } = useTheme();
  const id = useGradientId('aurora');
  const [from, middle, to] = brand.aurora;
  return (
    <Svg width={size} height={size} viewBox="0 0 48 48" fill="none" aria-hidden>
      <Defs>
        {/* In units of the drawing: the stem has no width that a gradient could be a share of. */}
        <LinearGradient id={id} gradientUnits="userSpaceOnUse" x1={2.88} y1={44.16} x2={45.12} y2={3.84}>
          <Stop offset="0" stopColor={from} />
          <Stop offset="0.5" stopColor={middle} />
          <Stop offset="1" stopColor={to} />
        </LinearGradient>
      </Defs>
      <Circle cx={27} cy={20} r={13} stroke={`url(#${id})`} strokeWidth={4} />
      <Line x1={14} y1={20} x2={14} y2={42} stroke={`url(#${id})`} strokeWidth={4} strokeLinecap="round" />
      <Circle cx={27} cy={20} r={4} fill={color ?? c.textHi} />
    </Svg>
  );
}

export function Logo({ size = 28, color }: LogoProps) {
  const { c } = useTheme();
  const fontSize = 0.78 * size;
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', gap: 10 }}>
      <LogoMark size={size} color={color} />
      <Text
        tone="inherit"
        style={{
          color: color ?? c.textHi,
          fontFamily: font(700),
          fontSize,
          lineHeight: size,
          letterSpacing: -0.027 * size,
        }}
      >
        pelvan
        <Text tone="inherit" style={{ color: brand.dot, fontFamily: font(800), fontSize, lineHeight: size }}>
          .
        </Text>
      </Text>
    </View>
  );
}
