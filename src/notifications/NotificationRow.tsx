import { StyleSheet, View } from 'react-native';
import { Chip, Icon, Pressable, Text, WithEnd } from '#/ui';
import { sentences } from '#/ui/text/sentences';
import { radius, space, useTheme } from '#/ui/theme';
import { entryOf, type Action } from './rows';
import type { NotificationItem } from './types';

type Props = {
  item: NotificationItem;
  time: string;
  isStaff: boolean;
  onPress: (item: NotificationItem, action: Action | null) => void;
};

export function NotificationRow({ item, time, isStaff, onPress }: Props) {
  const { c } = useTheme();
  const { icon, colors, action } = entryOf(item, isStaff);
  const isNew = !item.readAt;
  const [background, ink] = colors;
  return (
    <Pressable
      role="button"
      aria-label={sentences(item.subject, isNew && 'nowe', action?.label)}
      onPress={() => onPress(item, action)}
      style={({ pressed }) => [styles.row, { borderBottomColor: c.line }, pressed && { backgroundColor: c.hover }]}
    >
      <View style={[styles.tile, { backgroundColor: c[background] }]}>
        <Icon name={icon} color={c[ink]} />
        {isNew && <View style={[styles.dot, { backgroundColor: c.lime, borderColor: c.bg }]} />}
      </View>
      <View style={styles.texts}>
        <WithEnd
          end={
            <Text variant="caption" tone="muted">
              {time}
            </Text>
          }
          textWidth={120}
          style={styles.head}
        >
          <Text variant="row" tone={isNew ? 'hi' : 'text2'} weight={isNew ? 600 : 500} numberOfLines={2}>
            {item.subject}
          </Text>
        </WithEnd>
        <Text variant="caption" tone="muted" numberOfLines={3}>
          {item.body}
        </Text>
        {action && (
          <View style={styles.action}>
            <Chip label={action.label} tone={isNew ? 'lime' : 'neutral'} />
          </View>
        )}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: space.md, paddingVertical: space.md, borderBottomWidth: 1 },
  tile: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: radius.tile },
  dot: { position: 'absolute', top: -3, right: -3, width: 12, height: 12, borderWidth: 2, borderRadius: 6 },
  texts: { flex: 1, gap: space.xs },
  head: { alignItems: 'flex-start' },
  action: { alignSelf: 'flex-start', marginTop: 2 },
});
