import { useCurrentUser } from '#/session/auth';
import { ChipField, ErrorState, Labeled, Segmented, Skeleton, Text } from '#/ui';
import { height } from '#/ui/theme';
import type { LessonPlan } from './planning';
import { StudentField } from './StudentField';

const MODES = [
  { id: 'student', label: 'Uczeń' },
  { id: 'group', label: 'Grupa' },
] as const;

/** Who the lesson is for, what it is about and who gives it. */
export function SubjectFields({ plan }: { plan: LessonPlan }) {
  const { mode, groups, isLoadingGroups, edit, draft, nameOf } = plan;
  return (
    <>
      {isLoadingGroups && <Skeleton rows={1} height={height.field} />}
      {groups.length > 0 && (
        <Segmented items={MODES} value={mode} onChange={(next) => edit({ mode: next })} accessibilityLabel="Dla kogo" />
      )}
      {mode === 'group' ? (
        <GroupFields plan={plan} />
      ) : (
        <>
          <StudentField chosenId={draft.studentId} nameOf={nameOf} onChoose={(studentId) => edit({ studentId })} />
          <CourseField plan={plan} />
          <TeacherField plan={plan} />
        </>
      )}
    </>
  );
}

function GroupFields({ plan: { groups, group, draft, edit, courses, nameOf } }: { plan: LessonPlan }) {
  return (
    <>
      <ChipField
        label="Grupa"
        items={groups.map(({ id, name, activeMembers }) => ({ id, label: `${name} · ${activeMembers}` }))}
        value={draft.groupId}
        onChange={(groupId) => edit({ groupId })}
      />
      {group && (
        <Text variant="caption" tone="muted">
          {`${courses.course(group.courseId)?.title ?? ''} · ${nameOf(group.instructorId) ?? 'Nauczyciel'}`}
        </Text>
      )}
    </>
  );
}

function CourseField({ plan: { courses, courseId, edit } }: { plan: LessonPlan }) {
  const { choices, isLoading, isError, refetch } = courses;
  if (choices.length > 0)
    return (
      <ChipField
        label="Kurs"
        items={choices.map(({ id, title }) => ({ id, label: title }))}
        value={courseId}
        onChange={(chosen) => edit({ courseId: chosen, isCourseChosen: true })}
      />
    );
  return (
    <Labeled label="Kurs">
      {isError ? (
        <ErrorState compact message="Nie udało się pobrać kursów." onRetry={() => void refetch()} />
      ) : (
        <Text variant="caption" tone="muted">
          {isLoading ? 'Ładowanie…' : 'Brak aktywnego zapisu na kurs.'}
        </Text>
      )}
    </Labeled>
  );
}

function TeacherField({ plan: { teachers, teacherId, nameOf, edit } }: { plan: LessonPlan }) {
  const { uid } = useCurrentUser();
  const labelOf = (id: string) => nameOf(id) ?? 'Nauczyciel';
  if (teachers.length > 1)
    return (
      <ChipField
        label="Prowadzi"
        items={teachers.map((id) => ({ id, label: labelOf(id) }))}
        value={teacherId}
        onChange={(instructorId) => edit({ instructorId })}
      />
    );
  return (
    teacherId !== '' &&
    teacherId !== uid && (
      <Labeled label="Prowadzi">
        <Text>{labelOf(teacherId)}</Text>
      </Labeled>
    )
  );
}
