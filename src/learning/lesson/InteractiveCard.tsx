/*
 * Draws the card that starts a played lesson or opens its whole note. It keeps no state: isPassed
 * decides how it looks, and both ways out are handed in by the parent.
 */
import { StyleSheet, View } from 'react-native';
import { HeroStage } from '#/content/illustrations/HeroStage';
import { Card, Chip, Text } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import { ActionLine } from '../ui/ActionLine';
import { PracticeButton } from '../ui/PracticeButton';

type Props = { isPassed: boolean; onStart: () => void; onNote: () => void };

/** The way into a lesson that is played. */
export function InteractiveCard({ isPassed, onStart, onNote }: Props) {
  const { c } = useTheme();
  // A pass changes the chip, the tone and the wording, but the button stays usable, so the lesson
  // can be played again. The short label leans on the heading beside it; the spoken one names the
  // interactive lesson in full.
  return (
    <Card padded={false}>
      <View style={[styles.band, { backgroundColor: c.lesBg }]}>
        <HeroStage name="explain" size={88} />
        <View style={styles.texts}>
          <Text variant="section" weight={700} tone="inherit" style={{ color: c.lesFg }}>
            Lekcja interaktywna
          </Text>
          <Chip label={isPassed ? 'Zaliczona' : 'Do przejścia'} tone={isPassed ? 'positive' : 'info'} dot={!isPassed} />
        </View>
      </View>
      <View style={styles.ways}>
        <PracticeButton
          icon="book"
          tone={isPassed ? 'iris' : 'lime'}
          label={isPassed ? 'Przejdź jeszcze raz' : 'Przejdź lekcję'}
          accessibilityLabel={isPassed ? 'Przejdź lekcję interaktywną jeszcze raz' : 'Przejdź lekcję interaktywną'}
          onPress={onStart}
        />
        <ActionLine icon="file" title="Cała notatka" last onPress={onNote} />
      </View>
    </Card>
  );
}

/**
 * In ways, paddingBottom overrides padding for that edge alone.
 */
const styles = StyleSheet.create({
  band: { flexDirection: 'row', alignItems: 'center', gap: space.md, padding: space.md },
  texts: { flex: 1, alignItems: 'flex-start', gap: space.sm },
  ways: { gap: space.xs, padding: space.md, paddingBottom: space.xs },
});
