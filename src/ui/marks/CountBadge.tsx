import { StyleSheet, View } from 'react-native';
import { badgeLabel } from '../page/nav-badge';
import { Text } from '../text/Text';
import { useTheme } from '../theme';

/** How many new things wait behind a row. */
export function CountBadge({ count, size = 18 }: { count: number; size?: number }) {
  const { c } = useTheme();
  return (
    <View
      style={[
        styles.badge,
        {
          minWidth: size,
          minHeight: size,
          paddingHorizontal: Math.round(size / 4),
          borderRadius: size / 2,
          backgroundColor: c.lime,
        },
      ]}
    >
      <Text variant="micro" weight={700} tone="inherit" style={{ color: c.limeInk }}>
        {badgeLabel(count)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({ badge: { alignItems: 'center', justifyContent: 'center' } });
