import { StyleSheet, View } from 'react-native';
import { dayCardChip } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { initialsOf } from '#/session/people/initials';
import { Avatar, Chip, Text, WithEnd } from '#/ui';
import { fmtTime } from '#/ui/dates';
import { space } from '#/ui/theme';

export type LessonHeadProps = {
  lesson: ScheduledLesson;
  now: Date;
  /** The student's name, unless it is a group's lesson or not known. */
  student?: string;
  /** Whom the lesson is with. */
  title: string;
  /** What it is about. */
  label: string;
};

/** All of it in one sentence, with the time that stands beside the card. */
export const spokenHead = ({ lesson, now, title, label }: LessonHeadProps) =>
  [fmtTime(lesson.startsAt), title, label, dayCardChip(lesson, now)?.label].filter(Boolean).join(', ');

export function LessonHead({ lesson, now, student, title, label, strong }: LessonHeadProps & { strong?: boolean }) {
  const chip = dayCardChip(lesson, now);
  return (
    <View style={styles.row}>
      <Avatar initials={initialsOf(student ?? 'G')} />
      <WithEnd end={chip && <Chip {...chip} />} style={styles.texts}>
        <Text variant="row" weight={600} tone={strong ? 'hi' : 'text'} numberOfLines={2}>
          {title}
        </Text>
        <Text variant="caption" tone="muted" numberOfLines={2}>
          {label}
        </Text>
      </WithEnd>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1 },
});
