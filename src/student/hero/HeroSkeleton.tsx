import { StyleSheet, View } from 'react-native';
import { radius, useTheme } from '#/ui/theme';
import { HeroCard } from './HeroCard';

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

const styles = StyleSheet.create({ bar: { borderRadius: radius.badge } });
