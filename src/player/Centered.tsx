import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { space } from '#/ui/theme';

export const Centered = ({ children }: { children: ReactNode }) => <View style={styles.box}>{children}</View>;

const styles = StyleSheet.create({
  box: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: space.xxl },
});
