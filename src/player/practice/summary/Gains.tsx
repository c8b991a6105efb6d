import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { usePracticeOverview } from '#/learning/practice/queries';
import { goalLine, streakLine } from '#/learning/practice/rules';
import type { SessionSummary } from '#/learning/sessions/types';
import { haptic } from '#/platform/touch/haptics';
import { CountUp } from '#/player/parts/CountUp';
import { Bolt, Target } from '#/player/parts/glyphs';
import { pop } from '#/player/parts/pop';
import { Card, Flame, ProgressRing, StreakBadge, Text, useReducedMotion, WithEnd } from '#/ui';
import { display, space, useTheme } from '#/ui/theme';
import { Label, LabelledCard, Pill } from './parts';

type GainsProps = {
  summary: SessionSummary;
  courseId: string;
  /** This session has made the day's goal full. */
  reachedGoal: boolean;
};

/** What the session has earned: points, a longer streak, a part of the day's goal. */
export function Gains({ summary, courseId, reachedGoal }: GainsProps) {
  const { c } = useTheme();
  const reduced = useReducedMotion();
  const { points, perfect, streak, dailyGoal } = summary;
  const { goal, done } = dailyGoal;
  const isDone = done >= goal;
  const todayDone = usePracticeOverview(courseId).data?.streak.todayDone ?? false;
  return (
    <View style={styles.column}>
      <View style={styles.pair}>
        <LabelledCard grow label="Punkty" glyph={<Bolt size={14} />}>
          <CountUp
            value={points}
            prefix="+"
            delay={450}
            maxFontSizeMultiplier={1.3}
            style={[styles.points, { color: c.gold }]}
          />
          <Text variant="caption" tone="muted3">
            {perfect ? 'w tym +20 za bezbłędną' : 'za tę sesję'}
          </Text>
        </LabelledCard>
        <LabelledCard grow label="Seria" glyph={<Flame size={14} />}>
          <IgnitingStreak {...streak} todayDone={todayDone} />
          <Text variant="caption" tone="muted3" numberOfLines={2}>
            {streakLine(streak)}
          </Text>
        </LabelledCard>
      </View>
      <Card style={styles.goal}>
        <ProgressRing value={goal > 0 ? done / goal : 0} color={isDone ? c.okBd : c.lime} duration={reduced ? 0 : 900}>
          <Target size={20} color={isDone ? c.okFg : c.text2} />
        </ProgressRing>
        <WithEnd textWidth={130} end={reachedGoal && <Pill label="Właśnie!" tone="ok" />} style={styles.goalText}>
          <Label label="Cel dnia" />
          <Text variant="row" weight={600} tone="hi">
            {goalLine(dailyGoal)}
          </Text>
          <Text variant="caption" tone="muted3">
            {Math.min(done, goal)} z {goal} sesji dziś
          </Text>
        </WithEnd>
      </Card>
    </View>
  );
}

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

const styles = StyleSheet.create({
  column: { gap: 10 },
  pair: { flexDirection: 'row', gap: 10 },
  points: { fontFamily: display(), fontSize: 32, lineHeight: 44 },
  goal: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  goalText: { flex: 1, paddingVertical: space.xs },
  badge: { alignSelf: 'flex-start' },
});
