import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, type ViewStyle } from 'react-native';
import { SafeAreaView } from '#/ui';
import { space, useTheme, useWindowClass } from '#/ui/theme';

/** The frame of a full screen that stands before the app: one narrow column in the middle, unless `style` differs. */
export function GateColumn({ style, children }: { style?: ViewStyle; children: ReactNode }) {
  const { c } = useTheme();
  const { rail } = useWindowClass();
  return (
    <SafeAreaView style={[styles.page, { backgroundColor: c.bg }]}>
      <ScrollView contentContainerStyle={[styles.column, { padding: rail ? space.xxl : space.lg }, style]}>
        {children}
      </ScrollView>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  column: { flexGrow: 1, width: '100%', maxWidth: 520, alignSelf: 'center', justifyContent: 'center', gap: space.lg },
});
