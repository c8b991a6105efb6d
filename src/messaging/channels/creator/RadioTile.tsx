import { StyleSheet, View } from 'react-native';
import { Icon, Pressable, Text, type GlyphName } from '#/ui';
import { useIsSending } from '#/ui/form';
import { sentences } from '#/ui/text/sentences';
import { radius, space, useTheme } from '#/ui/theme';

type Props = { icon: GlyphName; title: string; meta: string; selected: boolean; onPress: () => void };

/** One way to choose whom a channel is for. */
export function RadioTile({ icon, title, meta, selected, onPress }: Props) {
  const { c } = useTheme();
  const isSending = useIsSending();
  return (
    <Pressable
      role="radio"
      aria-label={sentences(title, meta)}
      aria-checked={selected}
      aria-disabled={isSending}
      disabled={isSending}
      onPress={onPress}
      style={[
        styles.tile,
        { borderColor: selected ? c.lesBd : c.border, backgroundColor: selected ? c.infoBg : c.bg },
        isSending && { opacity: 0.6 },
      ]}
    >
      <Icon name={icon} size={18} strokeWidth={2} color={c.text2} />
      <View style={styles.texts}>
        <Text variant="row" weight={600} numberOfLines={2}>
          {title}
        </Text>
        <Text variant="caption" tone="muted" numberOfLines={2}>
          {meta}
        </Text>
      </View>
      <View style={[styles.circle, { borderColor: selected ? c.accentFg : c.border2 }]}>
        {selected && <View style={[styles.dot, { backgroundColor: c.accentFg }]} />}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 56,
    paddingVertical: space.sm,
    paddingHorizontal: space.md,
    borderWidth: 1,
    borderRadius: radius.panel,
  },
  texts: { flex: 1, minWidth: 0 },
  circle: { width: 20, height: 20, alignItems: 'center', justifyContent: 'center', borderWidth: 2, borderRadius: 10 },
  dot: { width: 10, height: 10, borderRadius: 5 },
});
