import { StyleSheet, View } from 'react-native';
import { useFocusHere } from '#/platform/focus/focus';
import { Rise, Text } from '#/ui';
import { useTheme } from '#/ui/theme';
import { HeroStage } from '../illustrations/HeroStage';

const MOST_DOTS = 12;

/** A fragment and its position among the parts of the lesson, from 1. */
export type ScreenIntro = { title: string; part: number; parts: number };

/** The title that opens a part of a lesson. */
export function IntroHero({ title, part, parts }: ScreenIntro) {
  const { c } = useTheme();
  return (
    <Rise style={styles.hero}>
      {parts > 1 && (
        <View style={styles.place}>
          <Text variant="label" tone="accent" upper>
            Część {part} z {parts}
          </Text>
          <View style={styles.dots} aria-hidden>
            {Array.from({ length: Math.min(parts, MOST_DOTS) }, (_, dot) => (
              <View key={dot} style={[styles.dot, { backgroundColor: dot < part ? c.accentFg : c.border2 }]} />
            ))}
          </View>
        </View>
      )}
      <HeroStage name="explain" size={128} />
      <Text id={useFocusHere()} variant="hero" tone="hi" align="center" role="heading" style={styles.title}>
        {title}
      </Text>
    </Rise>
  );
}

const styles = StyleSheet.create({
  hero: { alignItems: 'center', gap: 6 },
  place: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 8 },
  dots: { flexDirection: 'row', gap: 4 },
  dot: { width: 6, height: 6, borderRadius: 3 },
  title: { letterSpacing: -0.6 },
});
