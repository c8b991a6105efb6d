import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { errorMessage } from '#/api/error-text';
import { studentLabel } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useTopicLabels } from '#/scheduling/topics/queries';
import { useCurrentUser } from '#/session/auth';
import { useCourses, type NameOf } from '#/session/people/directory';
import { Button, Card, ErrorState, Section, Skeleton, Text, useFontScale } from '#/ui';
import { durationMin, fmtTime, fmtStart } from '#/ui/dates';
import { space, useWindowClass } from '#/ui/theme';
import { LessonCard, NextLessonCard } from './LessonCards';
import type { useStaffDay } from './queries';
import { lessonLabel, worthGuessing } from './rules';

type Props = {
  day: ReturnType<typeof useStaffDay>;
  now: Date;
  nameOf: NameOf;
  onOpen: (lesson: ScheduledLesson) => void;
};

export function DayPlan({ day, ...rest }: Props) {
  const router = useRouter();
  const { isLoaded, isLoading, isError, error, refetch, lessons, later } = day;
  const calendar = (
    <Button
      label="Kalendarz"
      variant="ghost"
      size="sm"
      iconRight="chevronRight"
      onPress={() => router.dismissTo('/lessons')}
    />
  );
  return (
    <Section title="Plan dnia" bare first action={calendar}>
      {isLoading && <Skeleton rows={3} height={64} />}
      {isError && (
        <ErrorState compact message={errorMessage(error, 'Nie udało się pobrać lekcji.')} onRetry={refetch} />
      )}
      {isLoaded && lessons.length === 0 && <FreeDay later={later} {...rest} />}
      <DayLessons day={day} {...rest} />
    </Section>
  );
}

function DayLessons({ day: { lessons, next, isFirstLoad }, now, nameOf, onOpen }: Props) {
  const { uid } = useCurrentUser();
  const topicOf = useTopicLabels(worthGuessing(lessons, now));
  const { rail } = useWindowClass();
  // In large type a phone has no room for a time beside its lesson.
  const isAbove = useFontScale() >= 1.4 && !rail;
  const shown = isFirstLoad ? lessons.slice(0, lessons.findIndex((lesson) => lesson === next) + 1) : lessons;
  return shown.map((lesson) => {
    const { id, startsAt, studentId, instructorId } = lesson;
    const isNext = lesson === next;
    const open = () => onOpen(lesson);
    const head = {
      lesson,
      now,
      student: nameOf(studentId),
      title: studentLabel(lesson, nameOf),
      label: lessonLabel(instructorId === uid, nameOf(instructorId), topicOf(lesson)),
    };
    return (
      <View key={id} style={isAbove ? styles.stack : styles.row}>
        <View style={isAbove ? styles.line : styles.time}>
          {/* The card says it too. */}
          <Text aria-hidden variant="row" weight={isNext ? 700 : 500} tone={isNext ? 'hi' : 'muted'}>
            {fmtTime(startsAt)}
          </Text>
          <Text variant="label" weight={400} tone="muted2">
            {`${durationMin(lesson)} min`}
          </Text>
        </View>
        <View style={!isAbove && styles.card}>
          {isNext ? <NextLessonCard {...head} nameOf={nameOf} onOpen={open} /> : <LessonCard {...head} onOpen={open} />}
        </View>
      </View>
    );
  });
}

type FreeDayProps = Pick<Props, 'nameOf' | 'onOpen'> & {
  /** The person's first lesson after today. */
  later?: ScheduledLesson | null;
};

function FreeDay({ later, nameOf, onOpen }: FreeDayProps) {
  const { title } = useCourses();
  return (
    <Card kind="panel" onPress={later ? () => onOpen(later) : undefined}>
      <Text variant="row">Dziś bez lekcji.</Text>
      {later && (
        <Text variant="caption" tone="muted">
          {`Najbliższa: ${fmtStart(later.startsAt)} · ${nameOf(later.studentId) ?? title(later.courseId) ?? 'lekcja'}`}
        </Text>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: space.sm },
  // Grows with the reader's font, or a time would break in two.
  time: { minWidth: 48, paddingTop: space.md },
  card: { flex: 1, minWidth: 0 },
  stack: { gap: space.xs },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: space.sm },
});
