/*
 * Draws the main card of the course and the placeholder for it. The overview, the path and the
 * main action come in as props; the helpers from `path` turn them into texts, a button, its target
 * and a list of smaller offers. The card decides only what to show and which callback a press
 * reaches: opening a lesson, starting practice or changing the goal. The parent does the
 * navigation. The placeholder shares the card's styles, so both have the same frame.
 */
import { StyleSheet, View } from 'react-native';
import { useNow } from '#/platform/clock';
import { Enter, Icon, Text, useFontScale, type TextTone } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import { mainActionTarget, mainActionView, secondaryActions, secondaryStart, secondaryView } from '../path/actions';
import { heroCopy, type HeroContext } from '../path/hero';
import type { LearningPath, MainAction } from '../path/types';
import { GoalRing } from '../practice/GoalRing';
import { goalLine } from '../practice/rules';
import type { PracticeOverview } from '../practice/types';
import type { PracticeStart } from '../sessions/types';
import { ActionLine } from '../ui/ActionLine';
import { PracticeButton } from '../ui/PracticeButton';

type LearnHeroProps = {
  overview: PracticeOverview;
  path: LearningPath;
  main: MainAction;
  courseId: string;
  /**
   * Comes without `now`, because the card adds the time itself from its clock.
   */
  classes?: Omit<HeroContext, 'now'>;
  onStart: (start: PracticeStart) => void;
  onOpenLesson: (lessonId: string) => void;
  onGoal: () => void;
};

/**
 * The width the texts ask for at normal type size. It is the flex basis in a row that may wrap, so
 * it decides when they move to a line of their own.
 */
const LEAST_TEXT = 160;

/**
 * Other kinds of action get no kicker. For a class, any mode but `before` counts as after it.
 */
function kickerOf(main: MainAction): { text: string; tone: TextTone } | null {
  if (main.kind === 'STEP') return { text: 'Tu jesteś', tone: 'info' };
  if (main.kind !== 'CLASS') return null;
  return main.mode === 'before' ? { text: 'Przed zajęciami', tone: 'accent' } : { text: 'Po zajęciach', tone: 'info' };
}

/** Where the student stands, the one best thing to do now, and a few others. */
export function LearnHero({ overview, path, main, courseId, classes, onStart, onOpenLesson, onGoal }: LearnHeroProps) {
  const { c } = useTheme();
  // In large type the texts go below the ring.
  const leastText = LEAST_TEXT * useFontScale();
  // Spreading `classes` while it is undefined adds nothing, so the copy is then made from the time
  // alone.
  const copy = heroCopy(overview, path, main, { now: useNow(), ...classes });
  // No copy means no card at all. The hooks stand above this return because they must run in the
  // same order on each render.
  if (!copy) return null;
  const kicker = kickerOf(main);
  // Without an action there is nothing to press: a book icon takes the place of the goal ring, and
  // the button is left out along with the goal line.
  const action = mainActionView(main);
  // The button needs a target as well as an action. A target of kind `lesson` carries a lesson id,
  // and the others carry a practice start, which is why the press goes to two different callbacks.
  const target = mainActionTarget(main, courseId);
  // The kind of an offer serves as its list key, so two offers of one kind must not appear
  // together.
  const offers = secondaryActions(overview, path, main);
  const { dailyGoal } = overview;
  // Going past the goal counts as reached: with a goal of 3, both 3 and 4 done turn the line to
  // the success colour, while 2 leaves it muted.
  const isReached = dailyGoal.done >= dailyGoal.goal;

  return (
    <Enter style={[styles.hero, { backgroundColor: c.surface, borderColor: c.line }]}>
      <View style={styles.head}>
        {action ? (
          <GoalRing goal={dailyGoal} onPress={onGoal} />
        ) : (
          <View style={[styles.badge, { backgroundColor: c.fill, borderColor: c.border }]}>
            <Icon name="book" size={26} color={c.muted2} />
          </View>
        )}
        <View style={[styles.texts, { flexBasis: leastText }]}>
          {kicker && (
            <Text variant="label" upper tone={kicker.tone} numberOfLines={1}>
              {kicker.text}
            </Text>
          )}
          <Text variant="screen" weight={700} tone="hi" role="heading" aria-level={2} numberOfLines={3}>
            {copy.title}
          </Text>
          <Text tone="muted" numberOfLines={4}>
            {copy.subtitle}
          </Text>
        </View>
      </View>
      {action && target && (
        <View style={styles.action}>
          <PracticeButton
            label={action.label}
            icon={action.icon}
            accessibilityLabel={action.a11y}
            onPress={() => (target.kind === 'lesson' ? onOpenLesson(target.lessonId) : onStart(target.start))}
          />
          <Text variant="caption" align="center" tone="inherit" style={{ color: isReached ? c.okFg : c.muted3 }}>
            {goalLine(dailyGoal)}
          </Text>
        </View>
      )}
      {offers.length > 0 && (
        <View style={[styles.offers, { borderTopColor: c.line }]}>
          {offers.map((offer, index) => (
            <ActionLine
              key={offer.kind}
              {...secondaryView(offer, main)}
              last={index === offers.length - 1}
              onPress={() => onStart(secondaryStart(offer, courseId))}
            />
          ))}
        </View>
      )}
    </Enter>
  );
}

/** Keeps the hero's place while its data loads. */
export function LearnHeroSkeleton() {
  // The grey shapes mean nothing to a screen reader, so the whole block is announced as one busy
  // progress bar.
  const { c } = useTheme();
  const fill = { backgroundColor: c.fill };
  return (
    <View
      accessible
      role="progressbar"
      aria-label="Ładowanie"
      aria-busy
      style={[styles.hero, { backgroundColor: c.surface, borderColor: c.line }]}
    >
      <View style={styles.head}>
        <View style={[styles.ring, { borderColor: c.fill }]} />
        <View style={[styles.texts, { gap: space.sm }]}>
          <View style={[styles.title, fill]} />
          <View style={[styles.subtitle, fill]} />
        </View>
      </View>
      <View style={[styles.button, fill]} />
    </View>
  );
}

/**
 * The radii of `badge` and `ring` are half their width (32 of 64, 38 of 76), which makes them
 * circles, so change both together. The basis in `texts` is the unscaled 160: the placeholder uses
 * it as it stands, while the card overrides it with the scaled one, 240 at a font scale of 1.5.
 */
const styles = StyleSheet.create({
  hero: { gap: space.lg, padding: space.lg, borderWidth: 1, borderRadius: radius.hero },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.lg },
  texts: { flexGrow: 1, maxWidth: '100%', flexBasis: LEAST_TEXT, minWidth: 0, gap: space.xs },
  badge: { width: 64, height: 64, alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderRadius: 32 },
  action: { gap: space.sm },
  offers: { marginBottom: -space.sm, borderTopWidth: 1 },
  ring: { width: 76, height: 76, borderWidth: 8, borderRadius: 38 },
  title: { width: '70%', height: 22, borderRadius: 8 },
  subtitle: { width: '90%', height: 14, borderRadius: 8 },
  button: { height: 52, borderRadius: radius.bubble },
});
