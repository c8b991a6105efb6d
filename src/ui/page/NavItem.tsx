import { StyleSheet, View } from 'react-native';
import { Pressable } from '../controls/Pressable';
import { Icon } from '../icons/Icon';
import { Text } from '../text/Text';
import { radius, space, useTheme } from '../theme';
import { hasBadge, tabLabel } from './nav-badge';
import type { Tab } from './nav-tabs';

/** "icons" is a bar too narrow for names, as in a browser that enlarges everything. */
type Layout = 'bar' | 'icons' | 'narrow' | 'wide';

export function NavItem({ tab, layout }: { tab: Tab; layout: Layout }) {
  const { c } = useTheme();
  const { icon, title, badge, selected, press } = tab;
  const ink = selected ? c.accentFg : c.muted2;
  const inBar = layout === 'bar' || layout === 'icons';
  const background = (pressed: boolean) => (selected ? c.active : pressed ? c.hover : 'transparent');

  return (
    <Pressable
      role="tab"
      aria-selected={selected}
      aria-label={tabLabel(title, badge)}
      onPress={press}
      style={
        inBar
          ? styles.barItem
          : ({ pressed }) => [
              styles.railItem,
              layout === 'narrow' && styles.centred,
              { backgroundColor: background(pressed) },
            ]
      }
    >
      <View style={styles.icon}>
        <Icon name={icon} size={inBar ? 22 : 18} strokeWidth={selected ? 2 : 1.8} color={ink} />
        {hasBadge(badge) && (
          <View style={[styles.badge, { backgroundColor: c.lime }]}>
            <Text
              variant="micro"
              weight={700}
              tone="inherit"
              maxFontSizeMultiplier={1.2}
              style={{ color: c.limeInk, lineHeight: 14 }}
            >
              {badge}
            </Text>
          </View>
        )}
      </View>
      {(layout === 'bar' || layout === 'wide') && (
        <Text
          variant={inBar ? 'micro' : 'caption'}
          weight={selected ? 600 : 500}
          tone="inherit"
          numberOfLines={1}
          maxFontSizeMultiplier={1.3}
          style={[{ color: ink }, inBar ? styles.barLabel : styles.name]}
        >
          {title}
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  barItem: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: space.xs },
  // The longest name may reach over its neighbours' empty sides.
  barLabel: { maxWidth: '130%', marginHorizontal: -8 },
  railItem: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.lg,
    minHeight: 48,
    paddingHorizontal: space.md,
    borderRadius: radius.field,
  },
  centred: { justifyContent: 'center', paddingHorizontal: 0 },
  // In a column a phone gives the badge no more width than the icon has.
  icon: { flexDirection: 'row' },
  badge: {
    position: 'absolute',
    top: -7,
    right: -11,
    minWidth: 16,
    minHeight: 16,
    paddingHorizontal: 4,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
  name: { flex: 1 },
});
