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

// The label, the time, the title and the line below it.
const BARS = [
  { width: '45%', height: 14 },
  { width: '35%', height: 40 },
  { width: '75%', height: 18 },
  { width: '55%', height: 14 },
] as const;

export function HeroSkeleton() {
  const { c } = useTheme();
  return (
    <HeroCard label="Ładowanie">
      {BARS.map((bar, index) => (
        <View key={index} style={[styles.bar, bar, { backgroundColor: c.limeTint }]} />
      ))}
    </HeroCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: space.md, padding: space.lg, borderRadius: radius.hero },
  bar: { borderRadius: radius.badge },
});
