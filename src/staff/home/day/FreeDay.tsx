import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useCourses, type NameOf } from '#/session/people/directory';
import { Card, Text } from '#/ui';
import { fmtStart } from '#/ui/dates';

type Props = {
  /** The person's first lesson after today. */
  later?: ScheduledLesson | null;
  nameOf: NameOf;
  onOpen: (lesson: ScheduledLesson) => void;
};

export function FreeDay({ later, nameOf, onOpen }: Props) {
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
