import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { haptic } from '#/platform/touch/haptics';
import { StreakBadge, useReducedMotion } from '#/ui';
import { pop } from './pop';

const WAIT_MS = 750;
const LIT = { to: 1.28, duration: 170, damping: 7, stiffness: 200 };

type IgnitingStreakProps = {
  days: number;
  /** This session has made it a day longer. */
  extendedToday: boolean;
  /** One of the day's sessions has. */
  todayDone?: boolean;
};

/** Shows yesterday's streak for a moment, and then lights up with today's. */
export function IgnitingStreak({ days, extendedToday, todayDone = false }: IgnitingStreakProps) {
  const reduced = useReducedMotion();
  const [isLit, light] = useState(!extendedToday || reduced);
  const scale = useSharedValue(1);
  useEffect(() => {
    if (isLit) return;
    const timer = setTimeout(() => {
      light(true);
      haptic.light();
      scale.set(pop(LIT));
    }, WAIT_MS);
    return () => clearTimeout(timer);
  }, [isLit, scale]);

  const moving = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  return (
    <Animated.View style={[styles.badge, moving]}>
      <StreakBadge
        size="lg"
        days={isLit ? days : Math.max(0, days - 1)}
        todayDone={isLit && (extendedToday || todayDone)}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ badge: { alignSelf: 'flex-start' } });
