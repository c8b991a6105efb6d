import { StyleSheet, View } from 'react-native';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useLessonSeries } from '#/scheduling/series/queries';
import { describeRrule } from '#/scheduling/series/rules';
import { useCurrentUser } from '#/session/auth';
import { initialsOf } from '#/session/people/initials';
import { Avatar, Text } from '#/ui';
import { space } from '#/ui/theme';

type Props = { lesson: ScheduledLesson; studentName?: string; instructorName?: string; courseTitle?: string };

export function People({ lesson, studentName, instructorName, courseTitle }: Props) {
  const me = useCurrentUser();
  const series = useLessonSeries(lesson.awaiting ? null : lesson.seriesId).data;
  const student = studentName ?? (lesson.studentId ? 'Uczeń' : 'Zajęcia grupowe');
  const teacher = instructorName ?? (lesson.instructorId === me.uid ? me.name || 'Ja' : 'Prowadzący');
  return (
    <View style={styles.rows}>
      <Row label="Uczeń">{student}</Row>
      <Row label="Prowadzi">{teacher}</Row>
      {courseTitle && <Row label="Kurs">{courseTitle}</Row>}
      {series && <Row label="Cykl">{describeRrule(series.rrule, series.dtStart)}</Row>}
    </View>
  );
}

function Row({ label, children }: { label: string; children: string }) {
  return (
    <View accessible style={styles.row}>
      <Avatar size={28} initials={initialsOf(children)} />
      <View style={styles.texts}>
        <Text variant="micro" upper tone="muted2">
          {label}
        </Text>
        <Text weight={500}>{children}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { gap: space.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1 },
});
