import { StyleSheet } from 'react-native';
import { Pressable } from '../controls/Pressable';
import { useIsSending } from '../form';
import type { Named } from '../named';
import { Text } from '../text/Text';
import { radius, useTheme } from '../theme';

type ChoiceChipProps = Named & {
  label: string;
  selected?: boolean;
  onPress?: () => void;
  /** A small second line. */
  meta?: string;
};

export function ChoiceChip({ label, selected = false, onPress, meta, accessibilityLabel }: ChoiceChipProps) {
  const { c } = useTheme();
  const isSending = useIsSending();
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      aria-pressed={selected}
      accessibilityState={{ selected }}
      aria-disabled={isSending}
      disabled={isSending}
      onPress={onPress}
      hitSlop={4}
      style={[
        styles.chip,
        {
          minHeight: meta ? 44 : 36,
          borderColor: selected ? c.lesBd : c.border,
          backgroundColor: selected ? c.infoBg : c.fill,
        },
        isSending && { opacity: 0.6 },
      ]}
    >
      <Text variant="caption" tone={selected ? 'info' : 'text2'} weight={selected ? 700 : 500} numberOfLines={1}>
        {label}
      </Text>
      {meta && (
        <Text variant="label" tone="muted3" numberOfLines={1}>
          {meta}
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chip: {
    maxWidth: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 4,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: radius.field,
  },
});
