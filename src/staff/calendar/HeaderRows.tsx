import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { space, useWindowClass } from '#/ui/theme';

/** One above the other; in a low window side by side, as far as they fit. */
export function HeaderRows({ children }: { children: ReactNode }) {
  const { isLow } = useWindowClass();
  return (
    <View style={[styles.rows, isLow && styles.low]}>
      {Children.map(children, (row) => (row ? <View style={isLow && styles.beside}>{row}</View> : null))}
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { gap: space.sm, paddingTop: space.xs, paddingHorizontal: space.md, paddingBottom: space.sm },
  low: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  beside: { flexGrow: 1, flexShrink: 1, flexBasis: 270 },
});
