import { View } from 'react-native';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { toggleId } from '#/scheduling/todo/rules';
import { useUserDirectory } from '#/session/people/directory';
import { OptionRow, Text } from '#/ui';
import { space } from '#/ui/theme';

type AttendanceProps = {
  lesson: ScheduledLesson;
  absent: ReadonlySet<string>;
  /** It was saved before. */
  isStored: boolean;
  onChange: (absent: ReadonlySet<string>) => void;
};

/** Which students of a group attended. */
export function Attendance({ lesson: { participants = [] }, absent, isStored, onChange }: AttendanceProps) {
  const { name } = useUserDirectory(participants.map(({ studentId }) => studentId));
  return (
    <>
      {!isStored && (
        <Text variant="caption" tone="muted">
          Zaznaczone osoby były na lekcji.
        </Text>
      )}
      <View role="list" style={{ gap: space.sm }}>
        {participants.map(({ studentId }) => (
          <OptionRow
            key={studentId}
            multiple
            disabled={isStored}
            selected={!absent.has(studentId)}
            title={name(studentId) ?? 'Kursant'}
            meta={absent.has(studentId) ? 'nieobecny' : 'obecny'}
            onPress={() => onChange(toggleId(absent, studentId))}
          />
        ))}
      </View>
    </>
  );
}
