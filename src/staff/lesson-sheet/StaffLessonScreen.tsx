import { useNavigation } from 'expo-router';
import { useState } from 'react';
import { readState } from '#/api/read';
import { useGoBack } from '#/platform/window/go-back';
import { isDeleted, useLesson } from '#/scheduling/lessons/queries';
import { GONE_TEXT, peopleOn } from '#/scheduling/lessons/state';
import { useCourses, useUserDirectory } from '#/session/people/directory';
import { EmptyState, ErrorState, Screen, Skeleton } from '#/ui';
import { fmtDayLong, fmtTime } from '#/ui/dates';
import { LessonSheet } from './LessonSheet';

/** Where links and notifications lead staff to one lesson. Closing its sheet leaves the screen. */
export function StaffLessonScreen({ id }: { id: string }) {
  const navigation = useNavigation();
  const goBack = useGoBack('/lessons');
  const [isLeaving, setLeaving] = useState(false);
  const query = useLesson(id, !isLeaving);
  const { isLoading, isError, refetch } = readState(query);
  const lesson = query.data;
  const courseTitle = useCourses().title(lesson?.courseId);
  const { name } = useUserDirectory(peopleOn([lesson]));
  const leave = () => {
    // Beneath another screen the sheet waits: there is nothing else here to come back to.
    if (!navigation.isFocused()) return;
    setLeaving(true);
    goBack();
  };

  return (
    <Screen
      title={courseTitle ?? 'Lekcja'}
      subtitle={lesson && `${fmtDayLong(lesson.startsAt)} · ${fmtTime(lesson.startsAt)}`}
      onBack={goBack}
      maxWidth={760}
    >
      {isLoading && <Skeleton rows={4} />}
      {isError &&
        (isDeleted(query) ? (
          <EmptyState title={GONE_TEXT} />
        ) : (
          <ErrorState message="Nie udało się pobrać lekcji." onRetry={refetch} />
        ))}
      {/* Opened by a link it shows the lesson's own topic only: a forecast would need the whole week's lessons. */}
      <LessonSheet
        item={isLeaving ? null : (lesson ?? null)}
        onClose={leave}
        isPage
        studentName={name(lesson?.studentId)}
        instructorName={name(lesson?.instructorId)}
        courseTitle={courseTitle}
        nameOf={name}
      />
    </Screen>
  );
}
