import { StyleSheet, View } from 'react-native';
import { usePracticeOverview } from '#/learning/practice/queries';
import { goalLine, streakLine } from '#/learning/practice/texts';
import type { SessionSummary } from '#/learning/sessions/types';
import { Card, Flame, ProgressRing, Text, useReducedMotion, WithEnd } from '#/ui';
import { display, space, useTheme } from '#/ui/theme';
import { CountUp } from '../figures/CountUp';
import { Bolt, Target } from '../figures/glyphs';
import { IgnitingStreak } from '../figures/IgnitingStreak';
import { Label, LabelledCard } from './LabelledCard';
import { Pill } from './Pill';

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
        <WithEnd room={130} end={reachedGoal && <Pill label="Właśnie!" tone="ok" />} style={styles.goalText}>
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

const styles = StyleSheet.create({
  column: { gap: 10 },
  pair: { flexDirection: 'row', gap: 10 },
  points: { fontFamily: display(), fontSize: 32, lineHeight: 44 },
  goal: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  goalText: { flex: 1, paddingVertical: space.xs },
});
