/*
 * Draws the progress bar of a session and, beside it, one of three things: the clock of a timed
 * test, the points with the streak, or the number of the question. The choice follows from the
 * session's kind, its deadline and its `gamification`. Points animates by itself whenever the
 * sequence number of the gain changes: the total bumps while the gained number rises and fades.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, ReduceMotion, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { Bolt } from '#/player/parts/glyphs';
import { pop } from '#/player/parts/pop';
import { ProgressBar } from '#/player/parts/ProgressBar';
import { StreakBadge, Text, useReducedMotion } from '#/ui';
import { useTheme } from '#/ui/theme';
import { answeredCount, progressOf, type PlayerState, type PointsGain } from '../state';
import { Clock } from './Clock';
import { remainingMs } from './time';

type SessionBarProps = {
  state: PlayerState;
  streak: { days: number; todayDone: boolean } | null;
  /** The clock shows that no time is left. */
  onTimeUp: () => void;
};

/** How far a session is, and what counts in it: the time, the points or the questions. */
export function SessionBar({ state, streak, onTimeUp }: SessionBarProps) {
  const { session, items, points, gain } = state;
  const [done, total] = [answeredCount(state), items.length];
  // Only asks whether the deadline can be read, so any `now` would do. A deadline that has passed
  // gives 0 and not null, and the clock stays.
  const isTimed = remainingMs(session?.deadlineAt, 0) !== null;
  return (
    <>
      <ProgressBar value={progressOf(state)} done={done} total={total} />
      {session?.kind === 'TEST' && isTimed ? (
        <Clock deadlineAt={session.deadlineAt} offsetMs={session.clockOffsetMs} onTimeUp={onTimeUp} />
      ) : session?.kind !== 'TEST' && session?.gamification ? (
        <>
          <Points points={points} gain={gain} />
          {streak && <StreakBadge size="sm" days={streak.days} todayDone={streak.todayDone} />}
        </>
      ) : (
        <Text variant="caption" weight={600} tone="muted2">
          {Math.min(done + 1, total)} / {total}
        </Text>
      )}
    </>
  );
}

const BUMP = { to: 1.22, duration: 120, damping: 9, stiffness: 240 };
/**
 * Points skips the flight itself when motion is reduced, so the system setting isn't consulted a
 * second time.
 */
const FLIGHT = { duration: 900, easing: Easing.out(Easing.quad), reduceMotion: ReduceMotion.Never };

type PointsProps = {
  points: number;
  /** The last ones earned: they rise from the others. */
  gain: PointsGain | null;
};

function Points({ points, gain }: PointsProps) {
  const { c } = useTheme();
  const reduced = useReducedMotion();
  const scale = useSharedValue(1);
  const flight = useSharedValue(0);
  // The effect hangs on this number and not on the points, so two equal gains in a row both
  // animate if their numbers differ. 0 stands for no gain.
  const seq = gain?.seq ?? 0;
  useEffect(() => {
    if (seq === 0 || reduced) return;
    scale.set(pop(BUMP));
    // The last flight ended at 1. Without this reset the next would go from 1 to 1 and show
    // nothing.
    flight.set(0);
    flight.set(withTiming(1, FLIGHT));
  }, [scale, flight, seq, reduced]);

  const bumping = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  // At rest the value is 0 and the gain is hidden; without the check it would be fully opaque.
  // Halfway it has opacity 0.5 and sits at -15, at the end opacity 0 and -26.
  const flying = useAnimatedStyle(() => ({
    opacity: flight.get() > 0 ? 1 - flight.get() : 0,
    transform: [{ translateY: -4 - 22 * flight.get() }],
  }));

  return (
    <View accessible role="img" aria-label={`Punkty w tej sesji: ${points}`}>
      <Animated.View style={[styles.pill, { backgroundColor: c.fill }, bumping]}>
        <Bolt />
        <Text variant="row" weight={800} tone="inherit" style={{ color: c.gold }}>
          {points}
        </Text>
      </Animated.View>
      {gain && (
        <Animated.View style={[styles.gain, flying]}>
          <Text variant="row" weight={800} tone="inherit" style={{ color: c.gold }}>
            +{gain.points}
          </Text>
        </Animated.View>
      )}
    </View>
  );
}

/**
 * The gain lies over the pill in absolute position, so it moves nothing in the layout, and touches
 * pass through it.
 */
const styles = StyleSheet.create({
  pill: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 32, paddingHorizontal: 10, borderRadius: 16 },
  gain: { position: 'absolute', top: 0, right: 0, pointerEvents: 'none' },
});
