import { useFocusEffect, useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { onForeground } from '#/platform/app-state';
import { useCourses, useUserDirectory } from '#/session/people/directory';
import { Chip, Icon, ListRow, Segmented, Text, type SegmentItem } from '#/ui';
import { dotted } from '#/ui/text/dotted';
import { sentences } from '#/ui/text/sentences';
import { space, useTheme } from '#/ui/theme';
import type { SubmissionStatus } from '../submission/types';
import { useReviewQueue } from './queries';
import { QueueList } from './QueueList';
import { ageLabel } from './texts';
import type { ReviewQueueItem, ReviewScope } from './types';

const FILTERS: readonly SegmentItem<SubmissionStatus>[] = [
  { id: 'SUBMITTED', label: 'Do oceny' },
  { id: 'GRADED', label: 'Ocenione' },
  { id: 'RETURNED', label: 'Zwrócone' },
];

export function HomeworkTab({ scope }: { scope: ReviewScope }) {
  const router = useRouter();
  const [status, setStatus] = useState<SubmissionStatus>('SUBMITTED');
  // Ages stand still while the list is read, and are new each time it comes into view.
  const [now, setNow] = useState(() => Date.now());
  useFocusEffect(() => {
    const renew = () => setNow(Date.now());
    renew();
    return onForeground(renew);
  });
  const queue = useReviewQueue(status, scope);
  const { name } = useUserDirectory(queue.items.map(({ studentId }) => studentId));
  const { title } = useCourses();
  return (
    <>
      <View style={styles.filters}>
        <Segmented items={FILTERS} value={status} onChange={setStatus} accessibilityLabel="Które zadania" />
      </View>
      <QueueList
        queue={queue}
        empty={status === 'SUBMITTED' ? 'Nic nie czeka na ocenę.' : 'Brak prac.'}
        render={(item) => (
          <ListRow
            title={name(item.studentId) ?? 'Uczeń'}
            subtitle={dotted(item.assignmentTitle, title(item.courseId))}
            renderRight={(isBelow) => <Standing item={item} now={now} isBelow={isBelow} />}
            rightLabel={standingLabel(item, now)}
            chevron
            onPress={() => router.navigate({ pathname: '/work/[id]', params: { id: item.id } })}
          />
        )}
      />
    </>
  );
}

/** What came of a hand-in, or how long it has waited. */
function standingOf({ status, grade, submittedAt }: ReviewQueueItem, now: number): string {
  if (status === 'GRADED' && grade) return `${grade.points}/${grade.maxPoints}`;
  return status === 'RETURNED' ? 'Zwrócona' : ageLabel(submittedAt, now);
}

const hasAdvice = ({ aiSuggestion }: ReviewQueueItem) => aiSuggestion?.status === 'READY';

const standingLabel = (item: ReviewQueueItem, now: number) =>
  sentences(standingOf(item, now), item.late && 'Po terminie', hasAdvice(item) && 'Sugestia oceny gotowa');

function Standing({ item, now, isBelow }: { item: ReviewQueueItem; now: number; isBelow: boolean }) {
  const { c } = useTheme();
  const { status, grade, late } = item;
  const standing = standingOf(item, now);
  return (
    <View style={isBelow ? styles.below : styles.end}>
      {status === 'GRADED' && grade ? (
        <Text weight={600}>{standing}</Text>
      ) : status === 'RETURNED' ? (
        <Chip label={standing} tone="info" />
      ) : (
        <Text variant="caption" tone="muted">
          {standing}
        </Text>
      )}
      {late && <Chip label="Po terminie" tone="warn" />}
      {hasAdvice(item) && <Icon name="sparkles" size={14} color={c.muted} />}
    </View>
  );
}

const styles = StyleSheet.create({
  filters: { paddingBottom: space.sm },
  end: { alignItems: 'flex-end', gap: space.xs },
  below: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm },
});
