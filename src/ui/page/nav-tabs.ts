import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import type { GlyphName } from '../icons/Icon';
import type { NavBadge } from './nav-badge';

type Route = { key: string; name: string };
type Options = { title?: string; tabBarBadge?: NavBadge; href?: unknown; tabBarItemStyle?: StyleProp<ViewStyle> };

/** What the tab navigator hands to a bar of one's own. */
export type NavBarProps = {
  state: { index: number; routes: Route[] };
  descriptors: Record<string, { options: Options }>;
  emitter: {
    emit: (event: { type: 'tabPress'; target: string; canPreventDefault: true }) => { defaultPrevented: boolean };
  };
  navigateToTab: (routeKey: string) => void;
};

export type Tab = {
  name: string;
  icon: GlyphName;
  title: string;
  badge: NavBadge;
  selected: boolean;
  press: () => void;
};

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

export function tabsOf({ state, descriptors, emitter, navigateToTab }: NavBarProps): Tab[] {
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
