import { useQuery } from '@tanstack/react-query';
import { useLocalSearchParams } from 'expo-router';
import { useMemo } from 'react';
import { hasFailed, isWaiting } from '#/api/read';
import { wholeNoteItems } from '#/content/screens/whole-note';
import { NoteItemView } from '#/content/screens/WholeNoteView';
import { useCurriculumStructure } from '#/courses/curriculum/queries';
import { curriculumErrorText } from '#/courses/curriculum/rules';
import { ToTab, useGoBack } from '#/platform/window/go-back';
import { useCurrentUser } from '#/session/auth';
import { EmptyState, ErrorState, Skeleton } from '#/ui';
import { useLessonCourse } from '../course/queries';
import { NO_COURSE, NO_LESSON } from '../course/rules';
import { locateLesson } from '../lesson/location';
import { learnLessonHref, routeId } from '../links';
import { interactiveContentQuery } from '../sessions/queries';
import { Reader, ReaderRows } from './Reader';

export function WholeNoteScreen() {
  const { lessonId: id, course } = useLocalSearchParams();
  const lessonId = routeId(id);
  if (useCurrentUser().isStaff || !lessonId) return <ToTab />;
  return <WholeNote key={lessonId} lessonId={lessonId} requestedId={routeId(course)} />;
}

/** An interactive lesson to read again, without its steps and questions. */
function WholeNote({ lessonId, requestedId }: { lessonId: string; requestedId: string | null }) {
  const { mine, courseId } = useLessonCourse(lessonId, requestedId);
  const structure = useCurriculumStructure(courseId);
  const location = locateLesson(structure.data, lessonId);
  const content = useQuery(interactiveContentQuery(courseId, lessonId));
  const items = useMemo(() => wholeNoteItems(content.data?.fragments ?? []), [content.data]);
  const failed = mine.isError ? mine : hasFailed(content) ? content : null;
  return (
    <Reader
      kicker={location ? `${location.moduleTitle} · ${location.lesson.title}` : 'Lekcja'}
      title="Notatka"
      onBack={useGoBack(learnLessonHref(lessonId, courseId))}
    >
      {hasFailed(content) && structure.data !== undefined && !location ? (
        <EmptyState {...NO_LESSON} />
      ) : failed ? (
        <ErrorState message={curriculumErrorText(content.error, 'notatki')} onRetry={() => void failed.refetch()} />
      ) : courseId === null ? (
        <EmptyState {...NO_COURSE} />
      ) : courseId === undefined || isWaiting(content) ? (
        <Skeleton rows={6} height={20} />
      ) : items.length === 0 ? (
        <EmptyState title="Notatka jest pusta." text="Nauczyciel nie dodał jeszcze treści tej lekcji." />
      ) : (
        <ReaderRows rows={items} keyOf={({ key }) => key} render={(item) => <NoteItemView item={item} />} />
      )}
    </Reader>
  );
}
