import { StyleSheet } from 'react-native';
import { haptic } from '#/platform/touch/haptics';
import { Icon, Pressable, Text } from '#/ui';
import { height, space, useTheme } from '#/ui/theme';

type Props = { isExpanded: boolean; /** While the rest is folded away. */ label: string; onToggle: () => void };

/** Shows the rest of a list, and folds it away again. */
export function FoldToggle({ isExpanded, label, onToggle }: Props) {
  const { c } = useTheme();
  return (
    <Pressable
      role="button"
      aria-expanded={isExpanded}
      onPress={() => {
        haptic.select();
        onToggle();
      }}
      style={styles.toggle}
    >
      <Text tone="muted">{isExpanded ? 'Pokaż mniej' : label}</Text>
      <Icon name={isExpanded ? 'chevronUp' : 'chevronDown'} size={16} color={c.muted} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  toggle: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.sm,
    minHeight: height.row,
  },
});
