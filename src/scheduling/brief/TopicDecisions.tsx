import { StyleSheet, View } from 'react-native';
import { Button, Chip, ErrorText } from '#/ui';
import { useIsSending } from '#/ui/form';
import { space } from '#/ui/theme';
import type { ScheduledLesson } from '../lessons/types';
import { useScheduleWrite } from '../writing/write';
import { useTopicActions, type TopicDecision } from './queries';
import { heldTopicChip, lessonSubject } from './rules';

type Props = {
  lesson: ScheduledLesson;
  /** The lesson is over: what became of its topic? Before it, a pinned topic can be let go. */
  held: boolean;
};

type Decision = { decision: TopicDecision; label: string; done: string; variant: 'primary' | 'secondary' | 'ghost' };

const DECISIONS: Decision[] = [
  { decision: 'COMPLETED', label: 'Temat zrobiony', done: 'Temat zrobiony', variant: 'primary' },
  { decision: 'SKIPPED', label: 'Pomiń', done: 'Temat pominięty', variant: 'secondary' },
  { decision: 'CONTINUED', label: 'Kontynuujemy', done: 'Temat do kontynuacji', variant: 'secondary' },
  { decision: 'UNDO', label: 'Cofnij', done: 'Decyzja cofnięta', variant: 'ghost' },
];

export function TopicDecisions({ lesson, held }: Props) {
  const { decide, unpin } = useTopicActions();
  const { run, busy, last, errorWhile } = useScheduleWrite();
  const isLocked = useIsSending() || busy !== null;
  const subject = lessonSubject(lesson);
  if (!subject || !(held || lesson.topicPinned)) return null;

  const topics = lesson.heldTopics ?? [];
  const write = (key: string, done: string, send: () => Promise<void>) =>
    void run({
      key,
      send,
      notice: () => ({ title: done }),
      isSeen: true,
      lost: 'Nie udało się zapisać decyzji.',
    });

  return (
    <View style={styles.column}>
      {topics.length > 0 && (
        <View style={styles.row}>
          {topics.map((topic) => (
            <Chip key={topic.curriculumLessonId ?? topic.title} {...heldTopicChip(topic)} />
          ))}
        </View>
      )}
      <View style={styles.row}>
        {held ? (
          DECISIONS.filter(({ decision }) => decision !== 'UNDO' || topics.length > 0).map(
            ({ decision, label, done, variant }) => (
              <Button
                key={decision}
                label={label}
                variant={variant}
                size="sm"
                loading={busy === decision}
                disabled={isLocked}
                onPress={() =>
                  write(decision, done, () => decide.mutateAsync({ subject, decision, lessonId: lesson.id }))
                }
              />
            ),
          )
        ) : (
          <>
            <Chip label="temat przypięty" tone="info" />
            <Button
              label="Odepnij"
              variant="ghost"
              size="sm"
              loading={busy !== null}
              disabled={isLocked}
              onPress={() => write('unpin', 'Temat odpięty', () => unpin.mutateAsync(lesson.id))}
            />
          </>
        )}
      </View>
      <ErrorText live>{errorWhile(last !== 'UNDO' || topics.length > 0)}</ErrorText>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: space.sm },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
});
