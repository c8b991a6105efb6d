import { useQuery, type UseQueryResult } from '@tanstack/react-query';
import { useLocalSearchParams, useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ROOT } from '#/api/keys';
import { hasFailed, isWaiting } from '#/api/read';
import { studentEnrollmentsQuery } from '#/courses/enrollments';
import { useConversationWith } from '#/messaging/conversations/opening';
import { useNow } from '#/platform/clock';
import { ToTab, useGoBack } from '#/platform/window/go-back';
import { personLessons } from '#/scheduling/lessons/api';
import { LessonChip } from '#/scheduling/lessons/LessonChip';
import { peopleOn } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import type { PeopleKind } from '#/scheduling/people/queries';
import { useAuth, useCurrentUser } from '#/session/auth';
import { useCourses, usePeople } from '#/session/people/directory';
import { initialsOf } from '#/session/people/initials';
import { Avatar, Button, Chip, ErrorState, ErrorText, ListRow, Screen, Section, Skeleton, Text, WithEnd } from '#/ui';
import { fmtStart } from '#/ui/dates';
import { useFirstLoad } from '#/ui/first-load';
import { dotted } from '#/ui/text/dotted';
import { space } from '#/ui/theme';
import { enrollmentLabel } from './rules';

const STALE_MS = 60_000;

/** What staff may see of a person, and the names in it. */
function usePerson(id: string, kind: PeopleKind) {
  const as = kind === 'team' ? 'instructor' : 'student';
  const lessons = (when: 'next' | 'past') => ({
    queryKey: [ROOT.lessons, 'person', id, as, when],
    queryFn: () => personLessons({ personId: id, as, when }),
    staleTime: STALE_MS,
  });
  const enrollments = useQuery(studentEnrollmentsQuery(id, kind === 'students'));
  const next = useQuery(lessons('next'));
  const past = useQuery(lessons('past'));
  const people = usePeople([
    id,
    ...(enrollments.data ?? []).map(({ instructorId }) => instructorId),
    ...peopleOn([...(next.data ?? []), ...(past.data ?? [])]),
  ]);
  return { enrollments, next, past, people };
}

export function PersonRoute() {
  const { id, kind } = useLocalSearchParams<{ id?: string; kind?: string }>();
  if (!useAuth().user?.isStaff || !id) return <ToTab />;
  return <PersonScreen key={id} id={id} kind={kind === 'team' ? 'team' : 'students'} />;
}

function PersonScreen({ id, kind }: { id: string; kind: PeopleKind }) {
  const router = useRouter();
  const now = useNow();
  const { uid } = useCurrentUser();
  const courses = useCourses();
  const courseTitle = courses.title;
  const { enrollments, next, past, people } = usePerson(id, kind);
  const conversation = useConversationWith();
  const isTeam = kind === 'team';
  // A course's name may take a row another line, and each card would be pushed away by those above.
  const waitsForNames = useFirstLoad(courses.isLoading);
  const waitsForCourses = useFirstLoad(courses.isLoading || isWaiting(enrollments));
  const waitsForNext = useFirstLoad(courses.isLoading || isWaiting(enrollments) || isWaiting(next));
  const name = people.name(id) ?? (isTeam ? 'Osoba z zespołu' : 'Uczeń');

  const otherSide = ({ instructorId, studentId, groupId }: ScheduledLesson) =>
    isTeam ? (people.name(studentId) ?? (groupId && 'Zajęcia grupowe')) : people.name(instructorId);
  /** On a staff member's page, whom the lesson is with tells the rows apart: it must not be what is cut. */
  const about = (lesson: ScheduledLesson) => {
    const subject = [courseTitle(lesson.courseId), lesson.topic?.trim()];
    return isTeam ? dotted(otherSide(lesson), ...subject) : dotted(...subject, otherSide(lesson));
  };
  const lessonRow = (lesson: ScheduledLesson, last: boolean) => (
    <ListRow
      key={lesson.id}
      last={last}
      title={fmtStart(lesson.startsAt)}
      subtitle={about(lesson)}
      right={<LessonChip lesson={lesson} now={now} />}
      onPress={() => router.navigate(`/lessons/${lesson.id}`)}
    />
  );

  return (
    <Screen onBack={useGoBack('/people')} maxWidth={760}>
      <View style={styles.head}>
        <Avatar initials={initialsOf(name)} size={56} />
        <WithEnd
          end={
            // A conversation is one teacher's with one student.
            !isTeam &&
            id !== uid && (
              <Button
                variant="primary"
                icon="message"
                label="Napisz"
                loading={conversation.isOpening}
                onPress={() => conversation.start(id)}
                style={styles.write}
              />
            )
          }
          style={styles.name}
        >
          <Text variant="screen" tone="hi" role="heading" aria-level={1} numberOfLines={2}>
            {name}
          </Text>
        </WithEnd>
      </View>
      <ErrorText live>{conversation.error}</ErrorText>
      {!isTeam && (
        <PersonCard
          title="Kursy"
          query={enrollments}
          waits={waitsForNames}
          emptyText="Brak zapisów."
          renderRow={(enrollment, last) => {
            const state = enrollmentLabel(enrollment, now);
            return (
              <ListRow
                key={enrollment.id}
                last={last}
                title={courseTitle(enrollment.courseId) ?? 'Kurs'}
                subtitle={people.name(enrollment.instructorId)}
                textWidth={130}
                right={<Chip label={state} tone={state === 'aktywny' ? 'positive' : 'muted'} />}
              />
            );
          }}
        />
      )}
      <PersonCard
        title="Najbliższe lekcje"
        query={next}
        waits={waitsForCourses}
        emptyText="Brak zaplanowanych lekcji."
        renderRow={lessonRow}
      />
      <PersonCard
        title="Ostatnie lekcje"
        query={past}
        waits={waitsForNext}
        emptyText="Brak lekcji w ostatnim roku."
        renderRow={lessonRow}
      />
    </Screen>
  );
}

type PersonCardProps<Item> = {
  title: string;
  query: UseQueryResult<Item[]>;
  waits: boolean;
  emptyText: string;
  renderRow: (item: Item, isLast: boolean) => ReactNode;
};

/** One list on a person's page. */
function PersonCard<Item>({ title, query, waits, emptyText, renderRow }: PersonCardProps<Item>) {
  const items = waits ? undefined : query.data;
  return (
    <Section title={title} rows={Boolean(items?.length)}>
      {(waits || isWaiting(query)) && <Skeleton rows={2} />}
      {!waits && hasFailed(query) && <ErrorState compact onRetry={() => void query.refetch()} />}
      {items?.length === 0 && <Text tone="muted">{emptyText}</Text>}
      {items?.map((item, index) => renderRow(item, index === items.length - 1))}
    </Section>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  name: { flex: 1 },
  write: { alignSelf: 'center' },
});
