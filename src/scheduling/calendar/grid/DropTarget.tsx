/*
 * Draws a framed box at the slot under a dragged tile, labelled with the time it stands for, using
 * the grid's own measures so that it lines up with the lessons.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '../../../ui';
import { radius, useTheme } from '../../../ui/theme';
import { slotLabel, topOf, type GridSize, type Slot } from './geometry';

/**
 * The height is that of the lifted tile, so the box shows the room the lesson will take.
 */
type Props = { days: readonly Date[]; slot: Slot; size: GridSize; height: number };

/** Shows where the lifted tile would land. */
export function DropTarget({ days, slot, size, height }: Props) {
  const { c } = useTheme();
  // May be undefined for a column outside the days; the box is then drawn without a label.
  const day = days[slot.column];
  return (
    <View
      style={[
        styles.box,
        {
          left: slot.column * size.columnWidth + 3,
          top: topOf(slot.minute, size.hourHeight),
          width: size.columnWidth - 6,
          height,
          borderColor: c.accentFg,
          backgroundColor: c.limeGlow,
        },
      ]}
    >
      <Text variant="micro" tone="accent" weight={700} numberOfLines={1}>
        {day && slotLabel(day, slot.minute)}
      </Text>
    </View>
  );
}

/**
 * The box takes no touches. Its sides are set 3 in from the column: column 2 at a width of 100
 * starts at 203 and is 94 wide.
 */
const styles = StyleSheet.create({
  box: { position: 'absolute', padding: 2, borderWidth: 2, borderRadius: radius.inpill, pointerEvents: 'none' },
});
