import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { space, useWindowClass } from '../theme';

/** Two halves of a page: beside each other where the window has room for both, else one below the other. */
export function Columns({ first, second }: { first: ReactNode; second?: ReactNode }) {
  const { cls } = useWindowClass();
  const isWide = cls === 'expanded' && Boolean(second);
  return (
    <View style={isWide ? styles.wide : styles.column}>
      <View style={[styles.column, isWide && styles.half]}>{first}</View>
      {second && <View style={[styles.column, isWide && styles.half]}>{second}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  wide: { flexDirection: 'row', alignItems: 'flex-start', gap: space.xl },
  half: { flex: 1 },
  column: { gap: space.lg },
});
