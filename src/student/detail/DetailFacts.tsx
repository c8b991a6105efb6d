import { StyleSheet, View } from 'react-native';
import { statusLabel } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { awaitsMe, expiresLabel, proposalChip } from '#/scheduling/proposals/rules';
import { useCourses } from '#/session/people/directory';
import { Card, Chip } from '#/ui';
import { fmtStart } from '#/ui/dates';
import { capital } from '#/ui/text/sentences';
import { space } from '#/ui/theme';
import { InfoRow } from '../lesson/InfoRow';
import { STATUS_TONE } from '../lesson/LessonChips';
import type { ActualLessonTime } from './actual-time';

type Props = { lesson: ScheduledLesson; now: Date; teacher?: string; actual: ActualLessonTime | null };

/** How the lesson stands, and what is known of it. */
export function DetailFacts({ lesson, now, teacher, actual }: Props) {
  const { title: courseTitle, isLoading } = useCourses();
  const { status, awaiting, moved, previousStartsAt, topicDescription, courseId, cancelNote } = lesson;
  const isPlanned = status === 'PLANNED';
  const proposal = isPlanned ? lesson.pendingProposal : null;
  const expiry = proposal && expiresLabel(proposal.expiresAt, now);
  const facts = [
    { label: 'Nauczyciel', value: teacher ?? '—' },
    { label: 'Kurs', value: courseTitle(courseId) ?? (courseId && isLoading && '…') },
    { label: 'Opis tematu', value: topicDescription },
    { label: 'Propozycja', value: expiry && capital(expiry) },
    { label: 'Notatka', value: status === 'CANCELLED' ? cancelNote : null },
  ];
  return (
    <>
      <View style={styles.chips}>
        <Chip
          label={awaiting ? 'prośba o termin' : statusLabel(lesson)}
          tone={awaiting ? 'warn' : STATUS_TONE[status]}
        />
        {actual && <Chip label={`faktycznie ${actual.range} · ${actual.minutes} min`} tone="info" />}
        {isPlanned && moved && (
          <Chip label={previousStartsAt ? `przeniesiona z ${fmtStart(previousStartsAt)}` : 'przełożona'} tone="warn" />
        )}
        {proposal && !awaiting && (
          <Chip label={proposalChip(proposal, 'student')} tone="warn" dot={awaitsMe(proposal, 'student')} />
        )}
      </View>
      <Card kind="panel" style={styles.facts}>
        {facts.map(({ label, value }) => value && <InfoRow key={label} label={label} value={value} />)}
      </Card>
    </>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  facts: { gap: space.sm },
});
