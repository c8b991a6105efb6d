import { StyleSheet, View } from 'react-native';
import { Circle, Svg } from '#/platform/svg';
import { Float, Spin } from '#/ui';
import { useTheme } from '#/ui/theme';
import { Illustration, type PictureName } from './Illustration';

/** Opens a lesson: a picture that floats inside a slowly turning ring. */
export function HeroStage({ name, size = 132 }: { name: PictureName; size?: number }) {
  const { c } = useTheme();
  return (
    <View style={[styles.stage, { width: size, height: size }]} aria-hidden>
      <Spin style={StyleSheet.absoluteFill}>
        <Svg width={size} height={size} viewBox={`0 0 ${size} ${size}`}>
          <Circle
            cx={size / 2}
            cy={size / 2}
            r={size / 2 - 1}
            fill="none"
            stroke={c.infoBd}
            strokeWidth={1.5}
            strokeDasharray={[6, 5]}
          />
        </Svg>
      </Spin>
      <View style={[styles.ring, { borderColor: c.line }]} />
      <Float period={3000} style={[styles.dot, { top: 8, right: 0.14 * size }]}>
        <View style={{ width: 9, height: 9, borderRadius: 4.5, backgroundColor: c.infoFg }} />
      </Float>
      <Float period={3000} delay={800} style={[styles.dot, { bottom: 14, left: 0.1 * size }]}>
        <View style={{ width: 7, height: 7, borderRadius: 3.5, backgroundColor: c.border2 }} />
      </Float>
      <Float>
        <Illustration name={name} size={Math.round(0.58 * size)} />
      </Float>
    </View>
  );
}

const styles = StyleSheet.create({
  stage: { alignSelf: 'center', alignItems: 'center', justifyContent: 'center' },
  ring: { position: 'absolute', inset: 16, borderWidth: 1.5, borderRadius: 999, opacity: 0.8 },
  dot: { position: 'absolute' },
});
