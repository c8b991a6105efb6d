import { StyleSheet } from 'react-native';
import { useStore, type Store } from '#/api/store';
import { haptic } from '#/platform/touch/haptics';
import { Icon, Pressable, Rise, Text } from '#/ui';
import { height, space, useTheme } from '#/ui/theme';
import { directionTo } from '../rules';

type HereButtonProps = {
  /** The place of the current lesson among the rows. */
  row: number;
  visible: Store<readonly number[]>;
  onPress: () => void;
};

/** What stays free below the last row, which it would cover for good. */
export const HERE_ROOM = height.field + 2 * space.md;

/** The way back to the current lesson, while it is out of view. */
export function HereButton({ row, visible, onPress }: HereButtonProps) {
  const { c } = useTheme();
  const direction = directionTo(row, useStore(visible));
  if (!direction) return null;
  return (
    // At first the list doesn't know yet what is in view. The delay keeps the button from flashing up.
    <Rise index={5} style={styles.place}>
      <Pressable
        role="button"
        aria-label="Przewiń do bieżącej lekcji"
        onPress={() => {
          haptic.select();
          onPress();
        }}
        style={[styles.pill, { backgroundColor: c.infoBg, borderColor: c.infoBd }]}
      >
        <Text variant="label" upper tone="info">
          Tu jesteś
        </Text>
        <Icon name={direction === 'above' ? 'chevronUp' : 'chevronDown'} size={16} strokeWidth={2.2} color={c.infoFg} />
      </Pressable>
    </Rise>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', right: 0, bottom: space.md, left: 0, alignItems: 'center', pointerEvents: 'box-none' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: height.field,
    paddingHorizontal: space.lg,
    borderWidth: 1,
    borderRadius: height.field / 2,
  },
});
