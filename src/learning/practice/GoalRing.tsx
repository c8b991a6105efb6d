import { StyleSheet, View } from 'react-native';
import { haptic } from '#/platform/touch/haptics';
import { Icon, Pressable, ProgressRing, Text, useReducedMotion } from '#/ui';
import { useTheme } from '#/ui/theme';
import { goalLine, goalProgress } from './rules';
import type { DailyGoal } from './types';

const LARGE = 70;

type GoalRingProps = { goal: DailyGoal; size?: number; onPress?: () => void };

/** How much of the day's goal is done. */
export function GoalRing({ goal, size = 76, onPress }: GoalRingProps) {
  const { c } = useTheme();
  const reduced = useReducedMotion();
  const isDone = goal.done >= goal.goal;
  const isLarge = size >= LARGE;
  const shown = Math.min(goal.done, goal.goal);
  const ring = (
    <ProgressRing
      value={goalProgress(goal)}
      size={size}
      stroke={isLarge ? 8 : 6}
      color={isDone ? c.okFg : c.infoFg}
      track={c.fill}
      duration={reduced ? 0 : undefined}
    >
      {isDone ? (
        <Icon name="check" size={0.34 * size} strokeWidth={2.6} color={c.okFg} />
      ) : (
        // Larger type has no room in the ring; its label says the same.
        <View style={styles.count}>
          <Text
            variant={isLarge ? 'section' : 'row'}
            weight={700}
            tone="hi"
            maxFontSizeMultiplier={1}
            style={isLarge ? styles.large : styles.small}
          >
            {`${shown}/${goal.goal}`}
          </Text>
          {isLarge && (
            <Text variant="micro" tone="muted3" maxFontSizeMultiplier={1}>
              cel
            </Text>
          )}
        </View>
      )}
    </ProgressRing>
  );
  if (!onPress) return <View aria-hidden>{ring}</View>;
  return (
    <Pressable
      role="button"
      aria-label={`Cel dnia: ${shown} z ${goal.goal} sesji. ${goalLine(goal)}.`}
      accessibilityHint="Zmień cel dnia"
      hitSlop={6}
      onPress={() => {
        haptic.select();
        onPress();
      }}
      style={styles.button}
    >
      {ring}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { borderRadius: 999 },
  count: { alignItems: 'center' },
  large: { lineHeight: 20 },
  small: { lineHeight: 17 },
});
