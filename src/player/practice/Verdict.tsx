/*
 * Shows the outcome of a response as one row: a mark, the title, an optional line for the run and
 * an optional points badge. The tone picks a set of colour keys, and these are turned into colours
 * through the theme at render time. The badge is a component of its own, so its motion begins when
 * it mounts and not when the row is drawn again.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSpring,
} from 'react-native-reanimated';
import { useFocusHere } from '#/platform/focus/focus';
import { Flame, Text, useReducedMotion, WithEnd } from '#/ui';
import { useTheme, type ColorKey } from '#/ui/theme';
import { Bolt, ResultMark } from '../parts/glyphs';
import type { PanelTone } from '../question/rules';
import { comboLabel } from './texts';

type Look = { bg: ColorKey; border: ColorKey; text: ColorKey; disc: ColorKey; mark: ColorKey };

export const LOOKS: Record<PanelTone, Look> = {
  ok: { bg: 'okBg', border: 'okBd', text: 'okFg', disc: 'okBd', mark: 'okFg' },
  bad: { bg: 'dangerBg', border: 'dangerBd', text: 'dangerFg', disc: 'dangerBd', mark: 'dangerFg' },
  neutral: { bg: 'surface', border: 'border2', text: 'text', disc: 'fill', mark: 'text2' },
};

type VerdictProps = {
  title: string;
  tone: PanelTone;
  combo: number;
  points: number;
};

/** The mark, a friendly word, the run of right responses and the points. */
export function Verdict({ title, tone, combo, points }: VerdictProps) {
  const { c } = useTheme();
  const id = useFocusHere();
  const look = LOOKS[tone];
  // Only an `ok` tone asks for a label, so a combo passed along with another tone shows nothing.
  const run = tone === 'ok' ? comboLabel(combo) : null;
  return (
    <View style={styles.row}>
      <ResultMark kind={tone} bg={c[look.disc]} fg={c[look.mark]} />
      <WithEnd textWidth={110} end={points > 0 && <PointsBadge points={points} />} style={styles.words}>
        <Text id={id} variant="screen" weight={700} tone="inherit" style={{ color: c[look.text] }}>
          {title}
        </Text>
        {run && (
          <View style={styles.run}>
            <Flame size={14} />
            <Text variant="caption" weight={700} tone="inherit" style={{ color: c.flame }}>
              {run}
            </Text>
          </View>
        )}
      </WithEnd>
    </View>
  );
}

/**
 * With mass 1 and stiffness 200 a spring stops overshooting at a damping of about 28. At 9 the
 * badge swings past full size before it settles.
 */
const BADGE = { mass: 1, damping: 9, stiffness: 200 };

/** The points pop in once the panel is on its way. */
function useBadgeMotion() {
  const reduced = useReducedMotion();
  // Starts at 0, so the badge is invisible during the delay, or at 1 when motion is reduced, so
  // that it is there from the first frame.
  const shown = useSharedValue(reduced ? 1 : 0);
  useEffect(() => {
    // `reduced` has already made the choice here, so the delayed spring is told not to consult the
    // system setting again. The points are no dependency: a new number in a mounted badge doesn't
    // replay the pop.
    shown.set(reduced ? 1 : withDelay(180, withSpring(1, BADGE), ReduceMotion.Never));
  }, [shown, reduced]);
  // One value drives both opacity and scale. Above 1, during the overshoot, only the scale changes
  // visibly.
  return useAnimatedStyle(() => ({ opacity: shown.get(), transform: [{ scale: shown.get() }] }));
}

function PointsBadge({ points }: { points: number }) {
  const { c } = useTheme();
  const popping = useBadgeMotion();
  return (
    <Animated.View
      accessible
      role="img"
      aria-label={`Plus ${points} punktów`}
      style={[styles.badge, { backgroundColor: c.surface }, popping]}
    >
      <Bolt size={15} />
      <Text weight={800} tone="inherit" style={{ color: c.gold }}>
        +{points}
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { flex: 1 },
  run: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  badge: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 32, paddingHorizontal: 11, borderRadius: 16 },
});
