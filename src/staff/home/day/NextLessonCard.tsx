import { StyleSheet, View } from 'react-native';
import { useEnterRoom } from '#/live/queries';
import { LessonBriefCard } from '#/scheduling/brief/LessonBriefCard';
import type { NameOf } from '#/session/people/directory';
import { capabilitiesOf } from '#/staff/lesson-sheet/rules';
import { Button, Card, ErrorText, IconButton, Pressable } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import { LessonHead, spokenHead, type LessonHeadProps } from './LessonHead';

type Props = LessonHeadProps & { nameOf: NameOf; onOpen: () => void };

/** The lesson that runs or comes next: what to know, and the way into its room. */
export function NextLessonCard({ nameOf, onOpen, ...head }: Props) {
  const { c } = useTheme();
  const { lesson, now } = head;
  const { enter, pending, error } = useEnterRoom();
  return (
    <Card accent={c.lime} style={styles.card}>
      <Pressable
        role="button"
        aria-label={spokenHead(head)}
        onPress={onOpen}
        style={({ pressed }) => pressed && { opacity: 0.7 }}
      >
        <LessonHead {...head} strong />
      </Pressable>
      <LessonBriefCard lessonId={lesson.id} nameOf={nameOf} compact />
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
      <ErrorText>{error}</ErrorText>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  actions: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  room: { flex: 1 },
});
