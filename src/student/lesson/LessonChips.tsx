import { StyleSheet, View } from 'react-native';
import { statusLabel } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { awaitsMe, proposalChip } from '#/scheduling/proposals/rules';
import { Chip, type ChipTone } from '#/ui';
import { isActiveLesson, lessonPhase, phaseBadge, type LessonPhase } from './phase';

const PHASE_TONE: Partial<Record<LessonPhase, ChipTone>> = { live: 'lime', soon: 'lime', today: 'neutral' };

export const STATUS_TONE = {
  PLANNED: 'neutral',
  COMPLETED: 'positive',
  CANCELLED: 'danger',
  NO_SHOW: 'danger',
} as const satisfies Record<ScheduledLesson['status'], ChipTone>;

/** How a student's lesson stands. */
export function LessonChips({ lesson, now }: { lesson: ScheduledLesson; now: Date }) {
  const { status, awaiting, seriesId } = lesson;
  const isActive = isActiveLesson(status);
  const { moved, pendingProposal } = isActive ? lesson : {};
  const phase = lessonPhase(lesson, now);
  const tone = isActive && !awaiting ? PHASE_TONE[phase] : undefined;
  // A request for a new lesson is no change of one: only another term by the teacher says more.
  const proposal = pendingProposal && (!awaiting || awaitsMe(pendingProposal, 'student')) ? pendingProposal : null;
  if (isActive && !tone && !awaiting && !moved && !proposal && !seriesId) return null;
  return (
    <View style={styles.chips}>
      {!isActive && <Chip label={statusLabel(lesson)} tone={STATUS_TONE[status]} />}
      {awaiting && <Chip label="prośba o termin" tone="warn" />}
      {tone && <Chip label={phaseBadge(lesson, now)} tone={tone} dot={phase === 'live'} />}
      {moved && <Chip label="przełożona" tone="warn" />}
      {proposal && <Chip label={proposalChip(proposal, 'student')} tone="warn" dot={awaitsMe(proposal, 'student')} />}
      {seriesId && <Chip label="lekcja cykliczna" tone="muted" />}
    </View>
  );
}

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 } });
