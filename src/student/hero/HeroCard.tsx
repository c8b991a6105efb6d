import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { radius, space, useTheme } from '#/ui/theme';

/** The lime card at the top of a student's day. */
export function HeroCard({ children, label }: { children: ReactNode; label?: string }) {
  const { c } = useTheme();
  return (
    <View accessible={label !== undefined} aria-label={label} style={[styles.card, { backgroundColor: c.lime }]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: space.md, padding: space.lg, borderRadius: radius.hero },
});
