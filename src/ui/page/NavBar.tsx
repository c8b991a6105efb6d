import { ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Pressable } from '../controls/Pressable';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAuth } from '../../session/auth';
import { Avatar } from '../marks/Avatar';
import { Icon, type GlyphName } from '../icons/Icon';
import { LogoMark } from '../icons/Logo';
import { hasBadge, tabLabel, type NavBadge } from './nav-badge';
import { Text } from '../text/Text';
import { nav, radius, space, useTheme, useWindowClass } from '../theme';

type Route = { key: string; name: string };
type Options = { title?: string; tabBarBadge?: NavBadge; href?: unknown; tabBarItemStyle?: StyleProp<ViewStyle> };

/** What the tab navigator hands to a bar of one's own. */
type NavBarProps = {
  state: { index: number; routes: Route[] };
  descriptors: Record<string, { options: Options }>;
  emitter: {
    emit: (event: { type: 'tabPress'; target: string; canPreventDefault: true }) => { defaultPrevented: boolean };
  };
  navigateToTab: (routeKey: string) => void;
};

/** "icons" is a bar too narrow for names, as in a browser that enlarges everything. */
type Layout = 'bar' | 'icons' | 'narrow' | 'wide';

const NAMED_TAB_WIDTH = 52;
type Tab = { name: string; icon: GlyphName; title: string; badge: NavBadge; selected: boolean; press: () => void };

const ICONS = new Map<string, GlyphName>([
  ['index', 'home'],
  ['learn', 'graduation'],
  ['lessons', 'calendar'],
  ['work', 'checks'],
  ['messages', 'message'],
  ['profile', 'user'],
]);

const isHidden = ({ name }: Route, { href, tabBarItemStyle }: Options = {}) =>
  name === 'notifications' || href === null || StyleSheet.flatten(tabBarItemStyle)?.display === 'none';

function tabsOf({ state, descriptors, emitter, navigateToTab }: NavBarProps): Tab[] {
  return state.routes.flatMap((route, index) => {
    const options = descriptors[route.key]?.options;
    if (isHidden(route, options)) return [];
    const selected = index === state.index;
    const press = () => {
      const event = emitter.emit({ type: 'tabPress', target: route.key, canPreventDefault: true });
      if (!selected && !event.defaultPrevented) navigateToTab(route.key);
    };
    return {
      // The route's own key changes when its tab first opens, and with it the focus would be lost.
      name: route.name,
      icon: ICONS.get(route.name) ?? 'home',
      title: options?.title ?? route.name,
      badge: options?.tabBarBadge,
      selected,
      press,
    };
  });
}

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
          paddingBottom: insets.bottom,
        },
      ]}
    >
      {tabs.map((tab) => (
        <Item key={tab.name} tab={tab} layout={width < NAMED_TAB_WIDTH * tabs.length ? 'icons' : 'bar'} />
      ))}
    </View>
  );
}

function Rail({ tabs, wide }: { tabs: Tab[]; wide: boolean }) {
  const { c } = useTheme();
  const insets = useSafeAreaInsets();
  const { user } = useAuth();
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
      <View style={[styles.mark, sides, { alignItems: wide ? 'flex-start' : 'center' }]}>
        <LogoMark size={26} />
      </View>
      <ScrollView role="tablist" contentContainerStyle={[styles.items, sides]}>
        {tabs.map((tab) => (
          <Item key={tab.name} tab={tab} layout={wide ? 'wide' : 'narrow'} />
        ))}
      </ScrollView>
      {user && (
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

function Item({ tab, layout }: { tab: Tab; layout: Layout }) {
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
      <View>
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
  bar: { flexDirection: 'row', borderTopWidth: 1 },
  barItem: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: space.xs },
  // The longest name may reach over its neighbours' empty sides.
  barLabel: { maxWidth: '130%', marginHorizontal: -8 },
  rail: { borderRightWidth: 1, gap: space.xs },
  mark: { height: 36, marginBottom: space.md, justifyContent: 'center' },
  items: { gap: space.xs },
  railItem: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.lg,
    minHeight: 48,
    paddingHorizontal: space.md,
    borderRadius: radius.field,
  },
  centred: { justifyContent: 'center', paddingHorizontal: 0 },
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
  user: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  name: { flex: 1 },
});
