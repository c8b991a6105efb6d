import { StyleSheet, View } from 'react-native';
import { Defs, LinearGradient, Rect, Stop, Svg } from '#/platform/svg';
import { useGradientId } from '../icons/gradient-id';
import { useTheme } from '../theme';

type EdgeFadeProps = {
  edge: 'right' | 'bottom';
  /** The ground that it lies on: a surface, unless said otherwise. */
  color?: string;
};

/** Shows that what is clipped goes on beyond this edge. */
export function EdgeFade({ edge, color }: EdgeFadeProps) {
  const { c } = useTheme();
  const ground = color ?? c.surface;
  const id = useGradientId('fade');
  return (
    <View style={[styles.fade, edge === 'right' ? styles.right : styles.bottom]}>
      <Svg width="100%" height="100%" aria-hidden>
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2={edge === 'right' ? 1 : 0} y2={edge === 'right' ? 0 : 1}>
            <Stop offset="0" stopColor={ground} stopOpacity={0} />
            <Stop offset="1" stopColor={ground} stopOpacity={1} />
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  fade: { position: 'absolute', right: 0, bottom: 0, pointerEvents: 'none' },
  right: { top: 0, width: 32 },
  bottom: { left: 0, height: 32 },
});
