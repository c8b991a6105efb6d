import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAuth } from '#/session/auth';
import { LogoMark } from '../icons/Logo';
import { Avatar } from '../marks/Avatar';
import { Text } from '../text/Text';
import { nav, space, useTheme, useWindowClass } from '../theme';
import { tabsOf, type NavBarProps, type Tab } from './nav-tabs';
import { NavItem } from './NavItem';

const NAMED_TAB_WIDTH = 52;

/** A bar at the bottom of phones, a rail at the side of wider windows. */
export function NavBar(props: NavBarProps) {
  const { c } = useTheme();
  const { cls, rail, width } = useWindowClass();
  const insets = useSafeAreaInsets();
  const tabs = tabsOf(props);

  if (rail) return <Rail tabs={tabs} wide={cls === 'expanded'} />;
  return (
    <View
      role="tablist"
      style={[
        styles.bar,
        {
          backgroundColor: c.surface,
          borderColor: c.line,
          minHeight: nav.bottomBar + insets.bottom,
          paddingRight: insets.right,
          paddingBottom: insets.bottom,
          paddingLeft: insets.left,
        },
      ]}
    >
      {tabs.map((tab) => (
        <NavItem key={tab.name} tab={tab} layout={width < NAMED_TAB_WIDTH * tabs.length ? 'icons' : 'bar'} />
      ))}
    </View>
  );
}

/** On a phone held sideways the tabs need its whole height: nothing else is worth scrolling for them. */
function Rail({ tabs, wide }: { tabs: Tab[]; wide: boolean }) {
  const { c } = useTheme();
  const insets = useSafeAreaInsets();
  const { user } = useAuth();
  const { isLow } = useWindowClass();
  const side = wide ? space.md : 9;
  // On each block, not around them: badges of the narrow rail reach beyond their items.
  const sides = { paddingLeft: insets.left + side, paddingRight: side };

  return (
    <View
      style={[
        styles.rail,
        {
          width: (wide ? nav.railWide : nav.railNarrow) + insets.left,
          backgroundColor: c.surface,
          borderColor: c.line,
          paddingTop: insets.top + space.md,
          paddingBottom: insets.bottom + space.md,
        },
      ]}
    >
      {!isLow && (
        <View style={[styles.mark, sides, { alignItems: wide ? 'flex-start' : 'center' }]}>
          <LogoMark size={26} />
        </View>
      )}
      <ScrollView role="tablist" contentContainerStyle={[styles.items, sides]}>
        {tabs.map((tab) => (
          <NavItem key={tab.name} tab={tab} layout={wide ? 'wide' : 'narrow'} />
        ))}
      </ScrollView>
      {user && !isLow && (
        <View style={[styles.user, sides, !wide && { justifyContent: 'center' }]}>
          <Avatar initials={user.initials} size={28} />
          {wide && (
            <Text variant="caption" tone="muted" numberOfLines={1} style={styles.name}>
              {user.name}
            </Text>
          )}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', borderTopWidth: 1 },
  rail: { borderRightWidth: 1, gap: space.xs },
  mark: { height: 36, marginBottom: space.md, justifyContent: 'center' },
  items: { gap: space.xs },
  user: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  name: { flex: 1 },
});
