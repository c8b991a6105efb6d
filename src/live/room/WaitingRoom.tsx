import { ScrollView, StyleSheet, View } from 'react-native';
import { useNow } from '#/platform/clock';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { Button, Text } from '#/ui';
import { fmtDayRange, fmtRange, sameDay } from '#/ui/dates';
import { roomPalette, space } from '#/ui/theme';
import { CANCELLED_TITLE } from '../rules';

type WaitingRoomProps = { lesson?: ScheduledLesson; onLeave: () => void };

/** Once the lesson was moved to another day, its hours alone would say that it is still today. */
const timeOf = ({ startsAt, endsAt }: ScheduledLesson, now: Date) =>
  (sameDay(startsAt, now) ? fmtRange : fmtDayRange)(startsAt, endsAt);

/** Covers the stage until the teacher starts the lesson. By then the student is already connected. */
export function WaitingRoom({ lesson, onLeave }: WaitingRoomProps) {
  const now = useNow();
  const when = lesson ? ` (${timeOf(lesson, now)})` : '';
  const isCancelled = lesson?.status === 'CANCELLED';
  return (
    <View style={styles.cover}>
      <ScrollView contentContainerStyle={styles.texts}>
        <Text variant="title" tone="inherit" align="center" role="heading" aria-level={2} style={styles.title}>
          {isCancelled ? CANCELLED_TITLE : 'Czekasz na prowadzącego'}
        </Text>
        <Text tone="inherit" align="center" aria-live="polite" style={styles.text}>
          {isCancelled
            ? `Lekcja${when} się nie odbędzie.`
            : `Wejdziesz automatycznie, gdy nauczyciel rozpocznie lekcję${when}.`}
        </Text>
        <Button label="Wyjdź z poczekalni" onPress={onLeave} style={styles.button} />
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, backgroundColor: roomPalette.scrim },
  texts: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: space.md, padding: space.xl },
  title: { color: roomPalette.text },
  text: { maxWidth: 360, color: roomPalette.text2 },
  button: { alignSelf: 'center' },
});
