import { StyleSheet, View } from 'react-native';
import { useFontScale } from '#/platform/reading/font-scale';
import { haptic } from '#/platform/touch/haptics';
import { Pressable } from '../controls/Pressable';
import { useIsSending } from '../form';
import type { Named } from '../named';
import { Text } from '../text/Text';
import { wordWidth } from '../text/widths';
import { radius, useTheme } from '../theme';

export type SegmentItem<Id extends string = string> = { id: Id; label: string };

type SegmentedProps<Id extends string> = Named & {
  items: readonly SegmentItem<Id>[];
  value: Id;
  onChange: (id: Id) => void;
};

const SIDE = 6;
const BORDER = 1;
const LARGEST = 1.4;

/** One choice out of a few. */
export function Segmented<Id extends string>({ items, value, onChange, accessibilityLabel }: SegmentedProps<Id>) {
  const { c } = useTheme();
  const scale = useFontScale();
  const isSending = useIsSending();
  return (
    <View
      role="radiogroup"
      aria-label={accessibilityLabel}
      style={[styles.row, { backgroundColor: c.fill }, isSending && { opacity: 0.6 }]}
    >
      {items.map(({ id, label }) => {
        const chosen = id === value;
        return (
          <Pressable
            key={id}
            role="radio"
            aria-label={label}
            aria-checked={chosen}
            accessibilityState={{ selected: chosen }}
            aria-disabled={isSending}
            disabled={isSending}
            onPress={() => {
              if (chosen) return;
              haptic.select();
              onChange(id);
            }}
            style={[
              styles.segment,
              { minWidth: wordWidth(label, 'caption', scale, LARGEST) + 2 * (SIDE + BORDER) },
              chosen && { backgroundColor: c.surface, borderColor: c.border },
            ]}
          >
            <Text
              variant="caption"
              tone={chosen ? 'hi' : 'muted'}
              weight={chosen ? 600 : 500}
              align="center"
              numberOfLines={2}
              maxFontSizeMultiplier={LARGEST}
            >
              {label}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 2, padding: 3, borderRadius: radius.field },
  segment: {
    flex: 1,
    minHeight: 38,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SIDE,
    borderWidth: BORDER,
    borderColor: 'transparent',
    borderRadius: radius.inpill,
  },
});
