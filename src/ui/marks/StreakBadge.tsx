import { StyleSheet, View } from 'react-native';
import { Path, Svg } from '#/platform/svg';
import { plural } from '../dates';
import { Text } from '../text/Text';
import { useTheme, type TextVariant } from '../theme';

const FLAME =
  'M12 2 C9.3 5.6 9.6 7.4 9.3 8.6 C8.4 10.6 6.5 11.8 6.5 14.5 A5.5 5.5 0 0 0 17.5 14.5 C17.5 12.2 16.4 10.9 15.2 9.2 C14.9 10.6 14.2 11.5 13.3 12.1 C13.9 8.4 13.4 5 12 2 Z';
const CORE = 'M11 13.4 C10.9 14.9 9 15.4 9 17 A3 3 0 0 0 15 17 C15 15.3 12.4 15.2 11 13.4 Z';

export function Flame({ size = 18, lit = true }: { size?: number; lit?: boolean }) {
  const { c } = useTheme();
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" aria-hidden>
      <Path d={FLAME} fill={lit ? c.flame : c.muted3} />
      <Path d={CORE} fill={lit ? c.gold : c.border2} />
    </Svg>
  );
}

type Size = { height: number; flame: number; side: number; text: TextVariant };
const SIZES = {
  sm: { height: 24, flame: 14, side: 6, text: 'label' },
  md: { height: 32, flame: 18, side: 10, text: 'label' },
  lg: { height: 44, flame: 28, side: 10, text: 'section' },
} satisfies Record<string, Size>;

type StreakBadgeProps = {
  days: number;
  /** The learner has studied today. */
  todayDone: boolean;
  size?: keyof typeof SIZES;
};

export function StreakBadge({ days, todayDone, size = 'md' }: StreakBadgeProps) {
  const { c } = useTheme();
  const { height, flame, side, text }: Size = SIZES[size] ?? SIZES.md;
  const streak = `Seria: ${plural(days, 'dzień', 'dni', 'dni')}`;
  return (
    <View style={styles.place}>
      <View
        accessible
        role="img"
        aria-label={todayDone ? streak : `${streak}, dziś jeszcze bez sesji`}
        style={[styles.pill, { height, paddingHorizontal: side, backgroundColor: todayDone ? c.flameBg : c.fill }]}
      >
        <Flame size={flame} lit={todayDone || days > 0} />
        <Text variant={text} weight={700} tone="inherit" style={{ color: todayDone ? c.flame : c.muted }}>
          {days}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Takes the stretching of a column on itself, and lets a row centre the pill.
  place: { flexDirection: 'row' },
  pill: { flexDirection: 'row', alignItems: 'center', gap: 4, borderRadius: 999 },
});
