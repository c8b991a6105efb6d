import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { Text } from '#/ui';
import { useTheme } from '#/ui/theme';
import { Bolt } from '../figures/glyphs';
import { useBadgeMotion } from './motion';

export function PointsBadge({ points }: { points: number }) {
  const { c } = useTheme();
  const popping = useBadgeMotion();
  return (
    <Animated.View
      accessible
      role="img"
      aria-label={`Plus ${points} punktów`}
      style={[styles.badge, { backgroundColor: c.surface }, popping]}
    >
      <Bolt size={15} />
      <Text weight={800} tone="inherit" style={{ color: c.gold }}>
        +{points}
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  badge: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 32, paddingHorizontal: 11, borderRadius: 16 },
});
