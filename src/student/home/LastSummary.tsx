import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { AiLabel, Card, Icon, Section, Text } from '#/ui';
import { fmtDayShort } from '#/ui/dates';
import { space, useTheme } from '#/ui/theme';
import { useLessonTitle } from '../lesson/queries';
import type { Summaries } from '../summary/queries';

const SHOWN_TASKS = 3;

type Props = { lesson: ScheduledLesson; summary: ReturnType<Summaries['of']> };

/** What the last lesson left behind, as an invitation to read it whole. */
export function LastSummary({ lesson, summary: { text, label, tasks } }: Props) {
  const router = useRouter();
  const { c } = useTheme();
  const title = useLessonTitle()(lesson);
  const day = fmtDayShort(lesson.startsAt);
  const more = tasks.length - SHOWN_TASKS;
  return (
    <Section title="Po ostatniej lekcji" bare first>
      <Card
        accessibilityLabel={`Podsumowanie lekcji ${title}, ${day}`}
        onPress={() => router.navigate(`/lessons/${lesson.id}`)}
        style={styles.card}
      >
        <View>
          <Text variant="row" tone="hi" weight={600} numberOfLines={1}>
            {title}
          </Text>
          <Text variant="caption" tone="muted">
            {day}
          </Text>
        </View>
        {(text || tasks.length > 0) && <AiLabel label={label ?? 'AI_GENERATED'} interactive={false} />}
        {text && <Text numberOfLines={3}>{text}</Text>}
        {tasks.length > 0 && (
          <View style={styles.tasks}>
            <Text variant="label" upper tone="muted2">
              Do zrobienia
            </Text>
            {tasks.slice(0, SHOWN_TASKS).map((task, index) => (
              <Text key={index} variant="caption" numberOfLines={2}>{`•\u00a0${task}`}</Text>
            ))}
            {more > 0 && <Text variant="caption" tone="muted">{`i ${more} więcej`}</Text>}
          </View>
        )}
        <View style={styles.link}>
          <Text variant="caption" tone="info" weight={600}>
            Całe podsumowanie
          </Text>
          <Icon name="chevronRight" size={14} color={c.infoFg} />
        </View>
      </Card>
    </Section>
  );
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  tasks: { gap: space.xs },
  link: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
});
