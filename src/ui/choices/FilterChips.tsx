import { StyleSheet, View } from 'react-native';
import { haptic } from '#/platform/touch/haptics';
import { Pressable } from '../controls/Pressable';
import type { Named } from '../named';
import { Text } from '../text/Text';
import { radius, space, useTheme } from '../theme';

export type FilterItem<Id extends string = string> = { id: Id; label: string; count?: number };

type FilterChipsProps<Id extends string> = Named & {
  items: readonly FilterItem<Id>[];
  value?: Id;
  onChange: (id: Id) => void;
};

export function FilterChips<Id extends string>({ items, value, onChange, accessibilityLabel }: FilterChipsProps<Id>) {
  const { c } = useTheme();
  return (
    <View role="tablist" aria-label={accessibilityLabel} style={styles.row}>
      {items.map(({ id, label, count = 0 }) => {
        const selected = id === value;
        const text = count > 0 ? `${label} · ${count}` : label;
        return (
          <Pressable
            key={id}
            role="tab"
            aria-label={text}
            aria-selected={selected}
            hitSlop={{ top: 4, bottom: 4 }}
            onPress={() => {
              if (selected) return;
              haptic.select();
              onChange(id);
            }}
            style={({ pressed }) => [
              styles.chip,
              selected
                ? { borderColor: c.active, backgroundColor: c.active }
                : { borderColor: c.border, backgroundColor: pressed ? c.hover : 'transparent' },
            ]}
          >
            <Text variant="caption" weight={600} tone={selected ? 'text' : 'muted2'} maxFontSizeMultiplier={1.4}>
              {text}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  chip: {
    justifyContent: 'center',
    minHeight: 36,
    paddingVertical: 4,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: radius.tile,
  },
});
