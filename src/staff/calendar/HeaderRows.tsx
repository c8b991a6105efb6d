import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { space, useWindowClass } from '../../ui/theme';

const LOW = 480;

/** One above the other; on a phone held sideways, where that would hide the day below, side by side if they fit. */
export function HeaderRows({ children }: { children: ReactNode }) {
  const { rail, height } = useWindowClass();
  const isLow = height < LOW;
  return (
    <View style={[styles.rows, { paddingTop: rail && !isLow ? space.md : space.xs }, isLow && styles.low]}>
      {Children.map(children, (row, index) =>
        row ? <View style={isLow && [styles.beside, index === 0 && styles.first]}>{row}</View> : null,
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { gap: space.sm, paddingHorizontal: space.md, paddingBottom: space.sm },
  low: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  beside: { flexGrow: 1, flexBasis: 270 },
  // The title needs the room that is left.
  first: { flexGrow: 3 },
});
