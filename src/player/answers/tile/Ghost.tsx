import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '#/ui/theme';

/** The empty place of a tile that was taken, as large as the tile was. */
export function Ghost({ children }: { children: ReactNode }) {
  const { c } = useTheme();
  return (
    <View aria-hidden style={[styles.place, { backgroundColor: c.fill }]}>
      <View style={styles.unseen}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { minHeight: 48, justifyContent: 'center', paddingHorizontal: 16, paddingVertical: 13, borderRadius: 14 },
  unseen: { opacity: 0 },
});
