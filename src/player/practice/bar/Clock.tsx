/*
 * Draws the countdown of a test and reports its end. At each tick the remaining time is reduced to
 * whole certain seconds, and that one number feeds the label, the colours, the spoken warnings and
 * the call to `onTimeUp`. A missing or unreadable deadline counts as 0 and so reports the end at
 * once: mount it only with a readable one.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useNow } from '#/platform/clock';
import { announce } from '#/platform/reading/announce';
import { haptic } from '#/platform/touch/haptics';
import { Icon, Text } from '#/ui';
import { MINUTE_MS } from '#/ui/dates';
import { space, useTheme } from '#/ui/theme';
import { certainMs, clockLabel, formatClock, remainingMs } from './time';

const TICK_MS = 250;
/** What is said when the time gets short, the longest first. */
const WARNINGS = [
  { fromMs: 5 * MINUTE_MS, text: 'Zostało 5 minut' },
  { fromMs: MINUTE_MS, text: 'Została minuta' },
];

type ClockProps = { deadlineAt: string | undefined; offsetMs?: number; onTimeUp: () => void };

/** What a test has left. */
export function Clock({ deadlineAt, offsetMs, onTimeUp }: ClockProps) {
  const { c } = useTheme();
  // What is shown stays until the next tick.
  const left = certainMs(remainingMs(deadlineAt, useNow(TICK_MS).getTime() + TICK_MS, offsetMs) ?? 0);
  useWarnings(left);
  const isUp = left === 0;
  // Calls the latest `onTimeUp` without making it a dependency, so a parent that passes a new
  // function on each render doesn't trigger the end again.
  const tellEnd = useEffectEvent(onTimeUp);
  useEffect(() => {
    if (isUp) tellEnd();
  }, [isUp]);
  const isShort = left < MINUTE_MS;
  return (
    <View
      accessible
      role="timer"
      aria-label={`Pozostały czas: ${clockLabel(left)}`}
      style={[styles.pill, { backgroundColor: isShort ? c.dangerBg : c.fill }]}
    >
      <Icon name="clock" size={16} color={isShort ? c.dangerFg : c.text2} />
      <Text variant="row" weight={700} tone={isShort ? 'danger' : 'text'}>
        {formatClock(left)}
      </Text>
    </View>
  );
}

/** Each warning comes once, and none for the time that was gone before the student came. */
function useWarnings(left: number) {
  // Counts the thresholds reached: 301 s gives 0, 299 s gives 1, 60 s gives 2.
  const begun = WARNINGS.filter(({ fromMs }) => left <= fromMs).length;
  const told = useRef<number | null>(null);
  useEffect(() => {
    if (left <= 0) return;
    const before = told.current;
    told.current = begun;
    // The first count is only noted. A jump from 0 to 2 speaks the one-minute warning alone.
    if (before === null || begun <= before) return;
    announce(WARNINGS[begun - 1]?.text ?? '');
    haptic.warning();
  }, [left, begun]);
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 32,
    paddingHorizontal: space.md,
    borderRadius: 16,
  },
});
