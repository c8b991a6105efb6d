/*
 * Draws the top of a course: a short line based on the open tasks elsewhere, the course title, a
 * subtitle with points, and the streak badge at the end. It keeps no state and fetches nothing.
 * Null values in the props leave their part out, and presses go back to the parent through
 * callbacks.
 */
import { StyleSheet, View } from 'react-native';
import { haptic } from '#/platform/touch/haptics';
import { DottedRow, Icon, Pressable, StreakBadge, Text, WithEnd } from '#/ui';
import { useTheme, useWindowClass } from '#/ui/theme';
import type { PracticeOverview } from '../practice/types';
import { kickerText, streakLabel } from './rules';

type LearnHeaderProps = {
  courseTitle: string;
  subtitle: string | null;
  /** The student has other courses to change to. */
  switchable: boolean;
  /** Open tasks of the other courses. */
  otherOpen: number;
  /**
   * Null hides the badge, and with it the only way to `onStreak`.
   */
  streak: PracticeOverview['streak'] | null;
  points: PracticeOverview['points'] | null;
  /**
   * Fires only while `switchable` is true, since the title is plain text otherwise.
   */
  onCourse: () => void;
  onStreak: () => void;
};

/**
 * Wraps a handler so that the haptic tick comes before the action. It returns a function: call it
 * while rendering, because calling it inside another handler would run nothing.
 */
const ticking = (press: () => void) => () => {
  haptic.select();
  press();
};

export function LearnHeader(props: LearnHeaderProps) {
  const { courseTitle, subtitle, switchable, otherOpen, streak, points, onCourse, onStreak } = props;
  const { c } = useTheme();
  const { cls } = useWindowClass();
  // Shared by both branches below, so the heading keeps its role and level with or without the
  // button around it.
  const title = (
    <Text
      variant={cls === 'compact' ? 'title' : 'screen'}
      tone="hi"
      role="heading"
      aria-level={1}
      numberOfLines={1}
      style={styles.title}
    >
      {courseTitle}
    </Text>
  );
  // The badge's own content is hidden from screen readers, with `importantForAccessibility` doing
  // so on Android, so that they read just the button's label.
  const badge = streak && (
    <Pressable role="button" aria-label={streakLabel(streak)} onPress={ticking(onStreak)}>
      <View aria-hidden importantForAccessibility="no-hide-descendants">
        <StreakBadge {...streak} size="lg" />
      </View>
    </Pressable>
  );
  return (
    <WithEnd end={badge} textWidth={180}>
      <View style={styles.texts}>
        <Text variant="label" upper tone="muted2">
          {kickerText(otherOpen)}
        </Text>
        {switchable ? (
          <Pressable
            role="button"
            aria-label={`Kurs: ${courseTitle}. Zmień kurs`}
            onPress={ticking(onCourse)}
            hitSlop={{ top: 12, bottom: 4 }}
            style={styles.course}
          >
            {title}
            <Icon name="chevronDown" size={18} strokeWidth={2} color={c.muted} />
          </Pressable>
        ) : (
          title
        )}
        {(subtitle || points) && (
          <DottedRow>
            {subtitle && (
              <Text variant="caption" tone="muted" style={styles.text}>
                {subtitle}
              </Text>
            )}
            {points && <Points {...points} />}
          </DottedRow>
        )}
      </View>
    </WithEnd>
  );
}

/**
 * `accessible` makes the star and the text one stop for a screen reader. Zero is shown too: 0
 * today and 35 this week read "+0 pkt dziś · 35 w tym tygodniu".
 */
function Points({ today, week }: PracticeOverview['points']) {
  const { c } = useTheme();
  return (
    <View accessible style={styles.points}>
      <Icon name="star" size={13} color={c.gold} fill={c.gold} />
      <Text variant="caption" tone="muted" style={styles.text}>
        <Text variant="caption" weight={700} tone="inherit" style={{ color: c.gold }}>
          {`+${today} pkt`}
        </Text>
        {` dziś · ${week} w tym tygodniu`}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  texts: { gap: 2 },
  course: { flexDirection: 'row', alignItems: 'center', gap: 6, alignSelf: 'flex-start', maxWidth: '100%' },
  title: { flexShrink: 1 },
  points: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 4 },
  text: { flexShrink: 1 },
});
