import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '../controls/Pressable';
import { Icon, type GlyphName } from '../icons/Icon';
import { sentences } from '../text/sentences';
import { Text } from '../text/Text';
import { radius, space, useTheme } from '../theme';

type ActionRowProps = {
  icon: GlyphName;
  label: string;
  meta?: string;
  onPress?: () => void;
  tone?: 'danger';
  disabled?: boolean;
  /** Stands at the right end. */
  right?: ReactNode;
  selected?: boolean;
};

/** One thing that can be done, in a sheet that offers several. */
export function ActionRow({ icon, label, meta, onPress, tone, disabled = false, right, selected }: ActionRowProps) {
  const { c } = useTheme();
  const [bg, ink] = tone === 'danger' ? [c.dangerBg, c.dangerFg] : [c.fill, c.text];
  return (
    <Pressable
      role="button"
      aria-label={sentences(label, meta)}
      aria-disabled={disabled}
      accessibilityState={{ disabled, selected }}
      disabled={disabled || !onPress}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        { backgroundColor: pressed ? c.hover : selected ? c.infoBg : 'transparent' },
        disabled && { opacity: 0.5 },
      ]}
    >
      <View style={[styles.tile, { backgroundColor: bg }]}>
        <Icon name={icon} strokeWidth={2} color={ink} />
      </View>
      <View style={styles.texts}>
        <Text variant="row" weight={600} tone="inherit" numberOfLines={1} style={{ color: ink }}>
          {label}
        </Text>
        {meta && (
          <Text variant="caption" tone="muted3" numberOfLines={2}>
            {meta}
          </Text>
        )}
      </View>
      {right}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 52,
    paddingVertical: 8,
    paddingHorizontal: space.md,
    borderRadius: radius.panel,
  },
  tile: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center', borderRadius: radius.tile },
  texts: { flex: 1 },
});
