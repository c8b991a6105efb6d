import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** What something else may cover: it is then hidden from screen readers and keyboards too, but stays as it is. */
export const Beneath = ({ covered, children }: { covered: boolean; children: ReactNode }) => (
  <View importantForAccessibility={covered ? 'no-hide-descendants' : 'auto'} style={styles.page}>
    {children}
  </View>
);

const styles = StyleSheet.create({ page: { flex: 1 } });
