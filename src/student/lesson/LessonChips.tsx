import { StyleSheet, View } from 'react-native';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { awaitsMe, proposalChip } from '#/scheduling/proposals/rules';
import { Chip, type ChipTone } from '#/ui';
import { lessonPhase, phaseBadge, type LessonPhase } from './phase';

const PHASE_TONE: Partial<Record<LessonPhase, ChipTone>> = { live: 'lime', soon: 'lime', today: 'neutral' };

/** How a student's lesson stands. */
export function LessonChips({ lesson, now }: { lesson: ScheduledLesson; now: Date }) {
  const { awaiting, moved, pendingProposal, seriesId } = lesson;
  const phase = lessonPhase(lesson, now);
  const tone = awaiting ? undefined : PHASE_TONE[phase];
  // A request for a new lesson is no change of one: only another term by the teacher says more.
  const proposal = pendingProposal && (!awaiting || awaitsMe(pendingProposal, 'student')) ? pendingProposal : null;
  if (!tone && !awaiting && !moved && !proposal && !seriesId) return null;
  return (
    <View style={styles.chips}>
      {awaiting && <Chip label="prośba o termin" tone="warn" />}
      {tone && <Chip label={phaseBadge(lesson, now)} tone={tone} dot={phase === 'live'} />}
      {moved && <Chip label="przełożona" tone="warn" />}
      {proposal && <Chip label={proposalChip(proposal, 'student')} tone="warn" dot={awaitsMe(proposal, 'student')} />}
      {seriesId && <Chip label="lekcja cykliczna" tone="muted" />}
    </View>
  );
}

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 } });
