import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { AiLabel, Card, Chip, DateBlock, Text } from '#/ui';
import { fmtDayShort, fmtRange, plural } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';
import { space } from '#/ui/theme';
import { actualRange } from '../detail/actual-time';
import type { Summaries } from '../summary/queries';

type Props = { lesson: ScheduledLesson; title: string; summary: ReturnType<Summaries['of']> };

/** A past lesson, with what it left behind in short. */
export function EarlierCard({ lesson, title, summary: { text, label, tasks, hasSummary } }: Props) {
  const router = useRouter();
  const { id, startsAt, endsAt, status, actualStartedAt, actualEndedAt } = lesson;
  const day = fmtDayShort(startsAt);
  const isMissed = status === 'NO_SHOW';
  const taskCount = tasks.length > 0 && plural(tasks.length, 'zadanie', 'zadania', 'zadań');
  const time = actualRange(actualStartedAt, actualEndedAt) ?? fmtRange(startsAt, endsAt);
  return (
    <Card
      kind="panel"
      accessibilityLabel={[title, day, isMissed && 'nieobecność', hasSummary && 'jest podsumowanie', taskCount]
        .filter(Boolean)
        .join(', ')}
      onPress={() => router.navigate(`/lessons/${id}`)}
      style={styles.card}
    >
      <DateBlock iso={startsAt} />
      <View style={styles.texts}>
        <Text variant="row" tone="hi" weight={600} numberOfLines={2}>
          {title}
        </Text>
        <Text variant="caption" tone="muted">
          {dotted(day, time, isMissed && 'nieobecność')}
        </Text>
        {text && (
          <>
            <AiLabel label={label} interactive={false} />
            <Text variant="caption" numberOfLines={2}>
              {text}
            </Text>
          </>
        )}
        {(hasSummary || taskCount) && (
          <View style={styles.chips}>
            {hasSummary && <Chip label="podsumowanie" tone="positive" />}
            {taskCount && <Chip label={taskCount} tone="info" />}
          </View>
        )}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'flex-start', gap: space.md },
  texts: { flex: 1, gap: space.xs },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
});
