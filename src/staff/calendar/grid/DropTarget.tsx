import { StyleSheet, View } from 'react-native';
import { Text } from '#/ui';
import { radius, useTheme } from '#/ui/theme';
import { slotLabel, topOf, type GridSize, type Slot } from './geometry';

const LABEL_HEIGHT = 20;

type Props = { days: readonly Date[]; slot: Slot; size: GridSize; height: number };

/** Shows where the lifted tile would land. */
export function DropTarget({ days, slot, size, height }: Props) {
  const { c } = useTheme();
  const day = days[slot.column];
  const top = topOf(slot.minute, size.hourHeight);
  // The label may be wider than its day. It stands clear of the finger, inside the grid.
  const side = slot.column < days.length / 2 ? { left: -2 } : { right: -2 };
  return (
    <View
      style={[
        styles.box,
        {
          left: slot.column * size.columnWidth + 3,
          top,
          width: size.columnWidth - 6,
          height,
          borderColor: c.accentFg,
          backgroundColor: c.limeGlow,
        },
      ]}
    >
      {day && (
        <View
          style={[
            styles.label,
            side,
            { top: -Math.min(top, LABEL_HEIGHT + 4), backgroundColor: c.surface, borderColor: c.accentFg },
          ]}
        >
          <Text variant="micro" tone="accent" weight={700} numberOfLines={1} maxFontSizeMultiplier={1}>
            {slotLabel(day, slot.minute)}
          </Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { position: 'absolute', borderWidth: 2, borderRadius: radius.inpill, pointerEvents: 'none' },
  label: {
    position: 'absolute',
    width: 72,
    height: LABEL_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: radius.inpill,
  },
});
