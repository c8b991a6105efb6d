/*
 * Shows who and what a lesson is about as labelled rows: student and teacher, then course and
 * series when those are known. Names come in as props and fall back to generic Polish words, while
 * the series is fetched here from the lesson's `seriesId`. The row helper lays out a mark beside
 * two lines of text, and its marks share one size so that the texts line up.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCurrentUser } from '../../../session/auth';
import { initialsOf } from '../../../session/initials';
import { Avatar, Icon, Text, type GlyphName } from '../../../ui';
import { space, useTheme } from '../../../ui/theme';
import type { ScheduledLesson } from '../../lessons/types';
import { useLessonSeries } from '../../series/queries';
import { describeRrule } from '../../series/rules';

type Props = { lesson: ScheduledLesson; studentName?: string; instructorName?: string; courseTitle?: string };

export function People({ lesson, studentName, instructorName, courseTitle }: Props) {
  const me = useCurrentUser();
  // An awaiting lesson passes null instead of its `seriesId`, and the series row appears only once
  // data is there.
  const series = useLessonSeries(lesson.awaiting ? null : lesson.seriesId).data;
  // Without a name, a lesson that has a `studentId` reads "Uczeń"; one without it is taken for a
  // group class.
  const student = studentName ?? (lesson.studentId ? 'Uczeń' : 'Zajęcia grupowe');
  const teacher = instructorName ?? (lesson.instructorId === me.uid ? me.name || 'Ja' : 'Prowadzący');
  return (
    <View style={styles.rows}>
      <Row label="Uczeń" mark={<Avatar size={SIZE} initials={initialsOf(student)} />}>
        {student}
      </Row>
      <Row label="Prowadzi" mark={<Avatar size={SIZE} initials={initialsOf(teacher)} />}>
        {teacher}
      </Row>
      {courseTitle && (
        <Row label="Kurs" mark={<Disc icon="book" />}>
          {courseTitle}
        </Row>
      )}
      {series && (
        <Row label="Cykl" mark={<Disc icon="repeat" />}>
          {describeRrule(series.rrule, series.dtStart)}
        </Row>
      )}
    </View>
  );
}

/**
 * Must stay above `styles`, which reads it as the module loads.
 */
const SIZE = 28;

/**
 * `accessible` makes the row one element for screen readers, so label and value are read together.
 */
function Row({ label, mark, children }: { label: string; mark: ReactNode; children: string }) {
  return (
    <View accessible style={styles.row}>
      {mark}
      <View style={styles.texts}>
        <Text variant="micro" upper tone="muted2">
          {label}
        </Text>
        <Text weight={500}>{children}</Text>
      </View>
    </View>
  );
}

function Disc({ icon }: { icon: GlyphName }) {
  const { c } = useTheme();
  return (
    <View style={[styles.disc, { backgroundColor: c.fill }]}>
      <Icon name={icon} size={14} color={c.muted} />
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { gap: space.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1 },
  disc: { width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center', borderRadius: SIZE / 2 },
});
