import { View } from 'react-native';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import type { useStoredAbsence } from '#/scheduling/todo/queries';
import { toggleId } from '#/scheduling/todo/rules';
import { UnknownAbsence } from '#/scheduling/todo/UnknownAbsence';
import { useUserDirectory } from '#/session/people/directory';
import { OptionRow, Text } from '#/ui';
import { space } from '#/ui/theme';

type AttendanceProps = {
  lesson: ScheduledLesson;
  /** Null while that isn't known. */
  absent: ReadonlySet<string> | null;
  /** What was saved before, which can't be changed here. */
  stored: ReturnType<typeof useStoredAbsence>;
  isStored: boolean;
  onChange: (absent: ReadonlySet<string>) => void;
};

/** Which students of a group attended. */
export function Attendance({ lesson: { participants = [] }, absent, stored, isStored, onChange }: AttendanceProps) {
  const { name } = useUserDirectory(participants.map(({ studentId }) => studentId));
  if (!absent) return <UnknownAbsence stored={stored} rows={participants.length} />;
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
