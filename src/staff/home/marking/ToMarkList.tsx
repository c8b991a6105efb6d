import { StyleSheet, View } from 'react-native';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import type { ToMarkItem } from '#/scheduling/todo/types';
import { useUserDirectory, type NameOf } from '#/session/people/directory';
import { AllDone, Button, Checkbox, Pressable, ScreenForm, Text, WithEnd } from '#/ui';
import { FormContext } from '#/ui/form';
import { space, useTheme } from '#/ui/theme';
import { HomeCard } from '../HomeCard';
import { useMarking, useMorePages, selectableOf, withMore, whenAndWhat } from './marking';
import { MarkingActions } from './MarkingActions';

type Props = {
  /** The first page. */
  items: ToMarkItem[];
  /** How many lessons wait in all. */
  total: number;
  /** Where the second page begins. */
  next?: string | null;
  nameOf: NameOf;
  titleOf: NameOf;
  onOpen: (lesson: ScheduledLesson) => void;
  onAttendance: (lesson: ScheduledLesson) => void;
};

/** Lessons that are over and have no outcome yet. Several can be marked at once, and that taken back. */
export function ToMarkList({ items, total, next, nameOf, titleOf, onOpen, onAttendance }: Props) {
  const more = useMorePages(items, next);
  const shown = withMore(items, more.items);
  const selectable = selectableOf(shown);
  const marking = useMarking(selectable, more);
  // The caller knows the people of the first page only.
  const directory = useUserDirectory(more.items.map(({ lesson }) => lesson.studentId));
  if (shown.length === 0 && !marking.offer) return null;

  const { selected } = marking;
  const rest = total - shown.length;
  const canSelectAll = selectable.length > 1 && selected.size < selectable.length;
  const labelOf = ({ studentId, courseId }: ScheduledLesson) =>
    nameOf(studentId) ?? directory.name(studentId) ?? titleOf(courseId) ?? 'Lekcja';

  return (
    <ScreenForm>
      <HomeCard
        title={`Do oznaczenia · ${total}`}
        action={
          canSelectAll && (
            <Button
              label="Zaznacz wszystkie"
              variant="ghost"
              size="sm"
              disabled={marking.busy !== null}
              onPress={marking.selectAll}
            />
          )
        }
      >
        {shown.map(({ lesson, attendanceRequired }, index) => (
          <ToMarkRow
            key={lesson.id}
            lesson={lesson}
            label={labelOf(lesson)}
            isFirst={index === 0}
            isSelected={selected.has(lesson.id)}
            onToggle={() => marking.toggle(lesson.id)}
            onOpen={() => onOpen(lesson)}
            onAttendance={attendanceRequired ? () => onAttendance(lesson) : undefined}
          />
        ))}
        {shown.length === 0 && <AllDone>Wszystko oznaczone</AllDone>}
        {more.hasNext && rest > 0 && (
          <FormContext value={null}>
            <Button
              label={`Pokaż kolejne (${rest})`}
              variant="ghost"
              size="sm"
              loading={more.isLoading}
              onPress={() => void more.load()}
              style={{ alignSelf: 'center', marginVertical: space.xs }}
            />
          </FormContext>
        )}
        <MarkingActions marking={marking} />
      </HomeCard>
    </ScreenForm>
  );
}

type ToMarkRowProps = {
  lesson: ScheduledLesson;
  /** Whom the lesson was with. */
  label: string;
  isFirst: boolean;
  isSelected: boolean;
  onToggle: () => void;
  onOpen: () => void;
  /** For a lesson whose outcome is told for each student. */
  onAttendance?: () => void;
};

function ToMarkRow({ lesson, label, isFirst, isSelected, onToggle, onOpen, onAttendance }: ToMarkRowProps) {
  const { c } = useTheme();
  return (
    <View style={[styles.row, !isFirst && { borderTopWidth: 1, borderTopColor: c.line }]}>
      {onAttendance ? (
        <View style={styles.noBox} />
      ) : (
        <Checkbox checked={isSelected} label={`Zaznacz: ${label}`} onPress={onToggle} />
      )}
      <WithEnd
        style={styles.rest}
        end={
          onAttendance && (
            <Button
              label="Obecność"
              accessibilityLabel={`Obecność: ${label}`}
              size="sm"
              onPress={onAttendance}
              style={styles.button}
            />
          )
        }
      >
        <Pressable role="button" onPress={onOpen} style={styles.texts}>
          <Text variant="row" numberOfLines={2}>
            {label}
          </Text>
          <Text variant="caption" tone="muted" numberOfLines={2}>
            {whenAndWhat(lesson)}
          </Text>
        </Pressable>
      </WithEnd>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingLeft: 1, paddingRight: space.md },
  noBox: { width: 44 },
  button: { alignSelf: 'center', marginVertical: space.sm },
  rest: { flex: 1 },
  texts: { minHeight: 56, justifyContent: 'center', paddingVertical: space.sm },
});
