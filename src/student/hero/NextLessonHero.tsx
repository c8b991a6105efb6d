import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { proposalChip, studentProposalState } from '#/scheduling/proposals/rules';
import { Icon, Pressable, Text, useReadOut, WithEnd } from '#/ui';
import { durationMin, fmtTime, relativeDayLabel } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';
import { sentences } from '#/ui/text/sentences';
import { height, radius, space, useTheme } from '#/ui/theme';
import { heroAction, lessonActionCopy } from '../lesson/actions';
import { heroLabel, lessonPhase, phaseBadge } from '../lesson/phase';
import type { useLessonSheets } from '../lesson/sheets';
import { HeroCard } from './HeroCard';

type Props = {
  lesson: ScheduledLesson;
  now: Date;
  title: string;
  teacher?: string;
  /** Where a press leads. */
  sheets: ReturnType<typeof useLessonSheets>;
};

/** The next lesson, how far away it is, and the one thing to do about it now. */
export function NextLessonHero({ lesson, now, title, teacher, sheets }: Props) {
  const { c } = useTheme();
  const { pending: isEntering, error } = sheets.room;
  const action = heroAction(lesson, now, studentProposalState(lesson));
  const label = heroLabel(lesson, now);
  const badge = phaseBadge(lesson, now);
  const start = fmtTime(lesson.startsAt);
  const meta = dotted(relativeDayLabel(lesson.startsAt, now), `${durationMin(lesson)} min`, teacher);
  const chips = chipsOf(lesson, action);
  const status = isEntering ? 'Łączenie z pokojem…' : error;
  const ink = { color: c.limeInk };
  useReadOut(status);

  return (
    <HeroCard>
      <Pressable
        role="button"
        aria-label={sentences(`${label}, ${badge}`, title, `${start}, ${meta}`, chips.join(', '))}
        accessibilityHint="Otwiera akcje lekcji"
        onPress={() => sheets.open(lesson)}
        style={({ pressed }) => [styles.body, pressed && { backgroundColor: c.limeTint }]}
      >
        <View style={styles.top}>
          <WithEnd
            end={
              <View style={[styles.badge, { backgroundColor: c.limeTint }]}>
                {lessonPhase(lesson, now) === 'live' && <View style={[styles.dot, { backgroundColor: c.limeInk }]} />}
                <Text variant="caption" weight={700} tone="inherit" style={ink}>
                  {badge}
                </Text>
              </View>
            }
            style={styles.label}
          >
            <Text variant="label" upper tone="inherit" numberOfLines={1} style={ink}>
              {label}
            </Text>
          </WithEnd>
          <Icon name="more" color={c.limeInk} />
        </View>
        <Text variant="displayLg" tone="inherit" style={ink}>
          {start}
        </Text>
        <Text variant="section" weight={700} tone="inherit" numberOfLines={2} style={ink}>
          {title}
        </Text>
        <Text variant="caption" tone="inherit" numberOfLines={1} style={{ color: c.limeInk2 }}>
          {meta}
        </Text>
        {chips.length > 0 && (
          <View style={styles.chips}>
            {chips.map((chip) => (
              <View key={chip} style={[styles.badge, { backgroundColor: c.limeTint }]}>
                <Text variant="label" tone="inherit" style={[styles.chip, ink]}>
                  {chip}
                </Text>
              </View>
            ))}
          </View>
        )}
      </Pressable>
      {action && (
        <HeroButton
          action={action}
          busy={isEntering}
          onPress={() => (action === 'enter' ? sheets.enter(lesson) : sheets.move(lesson))}
        />
      )}
      {status && (
        <Text variant="caption" weight={600} tone="inherit" style={ink}>
          {status}
        </Text>
      )}
    </HeroCard>
  );
}

function chipsOf({ moved, pendingProposal }: ScheduledLesson, action: ReturnType<typeof heroAction>): string[] {
  const chips = moved ? ['przełożona'] : [];
  // The button below says the same.
  return pendingProposal && action !== 'pickNewTime' ? [...chips, proposalChip(pendingProposal, 'student')] : chips;
}

type ButtonProps = { action: 'enter' | 'pickNewTime'; busy: boolean; onPress: () => void };

/** Dark on the lime card, where the kit's own primary button would vanish. */
function HeroButton({ action, busy, onPress }: ButtonProps) {
  const { c } = useTheme();
  const { title, icon } = lessonActionCopy(action);
  return (
    <Pressable
      role="button"
      aria-label={title}
      aria-busy={busy}
      aria-disabled={busy}
      disabled={busy}
      onPress={onPress}
      style={({ pressed }) => [styles.button, { backgroundColor: c.limeInk, opacity: pressed ? 0.85 : 1 }]}
    >
      {busy ? <ActivityIndicator size={16} color={c.lime} /> : <Icon name={icon} strokeWidth={2.2} color={c.lime} />}
      <Text variant="row" weight={700} tone="inherit" style={{ color: c.lime }}>
        {busy && action === 'enter' ? 'Łączenie…' : title}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  body: { gap: space.xs, margin: -space.sm, padding: space.sm, borderRadius: radius.card },
  top: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  label: { flex: 1 },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    flexShrink: 1,
    minHeight: height.chip,
    paddingVertical: 2,
    paddingHorizontal: 10,
    borderRadius: 12,
  },
  dot: { width: 8, height: 8, borderRadius: 4 },
  chip: { flexShrink: 1 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginTop: space.xs },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.sm,
    minHeight: height.btnLg,
    borderRadius: radius.panel,
  },
});
