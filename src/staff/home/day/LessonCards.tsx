import { StyleSheet, View } from 'react-native';
import { useEnterRoom } from '#/live/queries';
import { LessonBriefCard } from '#/scheduling/brief/LessonBriefCard';
import { dayCardChip, hasEnded } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useCurrentUser } from '#/session/auth';
import type { NameOf } from '#/session/people/directory';
import { initialsOf } from '#/session/people/initials';
import { capabilitiesOf } from '#/staff/lesson-sheet/rules';
import { Button, Card, ErrorText, IconButton, Pressable, Avatar, Chip, Text, WithEnd, useFontScale } from '#/ui';
import { fmtTime } from '#/ui/dates';
import { space, useTheme, useWindowClass } from '#/ui/theme';

type LessonHeadProps = {
  lesson: ScheduledLesson;
  now: Date;
  /** The student's name, unless it is a group's lesson or not known. */
  student?: string;
  /** Whom the lesson is with. */
  title: string;
  /** What it is about. */
  label: string;
};

type NextLessonProps = LessonHeadProps & { nameOf: NameOf; onOpen: () => void };

/** The lesson that runs or comes next: what to know, and the way into its room. */
export function NextLessonCard({ nameOf, onOpen, ...head }: NextLessonProps) {
  const { c } = useTheme();
  const { lesson, now } = head;
  const { enter, pending, error } = useEnterRoom();
  return (
    <Card accent={c.lime} style={styles.next}>
      <Pressable
        role="button"
        aria-label={spokenHead(head)}
        onPress={onOpen}
        style={({ pressed }) => pressed && { opacity: 0.7 }}
      >
        <LessonHead {...head} strong />
      </Pressable>
      <View style={styles.actions}>
        {capabilitiesOf(lesson, now).join ? (
          <Button
            label="Otwórz pokój"
            variant="primary"
            icon="video"
            loading={pending}
            onPress={() => void enter(lesson)}
            style={styles.room}
          />
        ) : (
          <View style={styles.room} />
        )}
        <IconButton icon="more" label="Więcej" onPress={onOpen} />
      </View>
      <ErrorText live>{error}</ErrorText>
      {/* Below the way into the room, which it would push away when it comes. */}
      <LessonBriefCard lessonId={lesson.id} nameOf={nameOf} compact />
    </Card>
  );
}

/** Any other lesson of the day. */
export function LessonCard({ onOpen, ...head }: LessonHeadProps & { onOpen: () => void }) {
  return (
    <Card
      kind="panel"
      accessibilityLabel={spokenHead(head)}
      onPress={onOpen}
      style={hasEnded(head.lesson, head.now) && styles.over}
    >
      <LessonHead {...head} />
    </Card>
  );
}

/** All of it in one sentence, with the time that stands beside the card. */
const spokenHead = ({ lesson, now, title, label }: LessonHeadProps) =>
  [fmtTime(lesson.startsAt), title, label, dayCardChip(lesson, now)?.label].filter(Boolean).join(', ');

function LessonHead({ lesson, now, student, title, label, strong }: LessonHeadProps & { strong?: boolean }) {
  const chip = dayCardChip(lesson, now);
  const { uid } = useCurrentUser();
  const isLarge = useFontScale() >= 1.4;
  const { rail } = useWindowClass();
  const hasTopic = Boolean(lesson.topic?.trim());
  // In place of a topic the course shows first, then a guess. Both get the same room, so that nothing below moves: in
  // large type, or on a phone beside the name of a colleague, they need two lines.
  const room = (lesson.instructorId === uid || rail) && !isLarge ? 1 : 2;
  return (
    <View style={styles.head}>
      <Avatar initials={initialsOf(student ?? 'G')} />
      <WithEnd end={chip && <Chip {...chip} />} style={styles.texts}>
        <Text variant="row" weight={600} tone={strong ? 'hi' : 'text'} numberOfLines={2}>
          {title}
        </Text>
        <Text variant="caption" tone="muted" numberOfLines={hasTopic ? 2 : room} minLines={hasTopic ? 0 : room}>
          {label}
        </Text>
      </WithEnd>
    </View>
  );
}

const styles = StyleSheet.create({
  next: { gap: space.md },
  actions: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  room: { flex: 1 },
  over: { opacity: 0.7 },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1 },
});
