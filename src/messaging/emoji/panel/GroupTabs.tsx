import { StyleSheet, View } from 'react-native';
import { Icon, Pressable, type GlyphName } from '#/ui';
import { radius, useTheme } from '#/ui/theme';
import { EMOJI_GROUPS } from '../dataset';
import { RECENT, sectionOf } from './rows';

type Tab = { id: string; icon: GlyphName; name: string };

const RECENT_TAB: Tab = { id: RECENT, icon: 'clock', name: 'Ostatnio używane' };
const GROUP_TABS: Tab[] = EMOJI_GROUPS.map(({ g, icon, name }) => ({ id: sectionOf(g), icon, name }));

type GroupTabsProps = {
  active: string;
  hasRecents: boolean;
  /** Takes no room and can't be seen, but can get the focus. */
  hidden: boolean;
  onPress: (id: string) => void;
};

export function GroupTabs({ active, hasRecents, hidden, onPress }: GroupTabsProps) {
  const { c } = useTheme();
  return (
    <View role="tablist" style={[styles.tabs, hidden && styles.hidden]}>
      {(hasRecents ? [RECENT_TAB, ...GROUP_TABS] : GROUP_TABS).map(({ id, icon, name }) => (
        <Pressable
          key={id}
          role="tab"
          aria-label={name}
          aria-selected={id === active}
          onPress={() => onPress(id)}
          style={[styles.tab, id === active && { backgroundColor: c.active }]}
        >
          <Icon name={icon} size={17} strokeWidth={2} color={id === active ? c.text : c.muted3} />
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', gap: 2 },
  hidden: { position: 'absolute', opacity: 0, pointerEvents: 'none' },
  tab: { flex: 1, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: radius.field },
});
