import { useLocalSearchParams, useRouter } from 'expo-router';
import { hasFailed, isWaiting } from '#/api/read';
import { useCurriculumLesson, useCurriculumStructure } from '#/courses/curriculum/queries';
import { curriculumErrorText } from '#/courses/curriculum/rules';
import { ToTab, useGoBack } from '#/platform/window/go-back';
import { useCurrentUser } from '#/session/auth';
import { Button, EmptyState, ErrorState, Skeleton } from '#/ui';
import { useLessonCourse } from '../course/queries';
import { locateLesson } from '../lesson/location';
import { lessonNotes } from '../lesson/material-rows';
import { learnLessonHref, learnNoteHref, routeId } from '../links';
import { NoteText } from './NoteText';
import { Reader } from './Reader';

export function NoteReader() {
  const { id, lesson, course } = useLocalSearchParams();
  const [materialId, lessonId] = [routeId(id), routeId(lesson)];
  if (useCurrentUser().isStaff || !materialId || !lessonId) return <ToTab />;
  return <Note key={materialId} materialId={materialId} lessonId={lessonId} requestedId={routeId(course)} />;
}

const GONE = {
  title: 'Tej notatki już nie ma.',
  text: 'Nauczyciel mógł ją usunąć albo przenieść. Wróć do lekcji — tam są aktualne materiały.',
};
const LOCKED = {
  title: 'Notatka pojawi się po zajęciach.',
  text: 'Treść lekcji odblokuje się, gdy zaczniecie ją na zajęciach.',
};

type Props = { materialId: string; lessonId: string; requestedId: string | null };

function Note({ materialId, lessonId, requestedId }: Props) {
  const router = useRouter();
  const { mine, courseId } = useLessonCourse(lessonId, requestedId);
  const structure = useCurriculumStructure(courseId);
  const location = locateLesson(structure.data, lessonId);
  const isUnlocked = location !== null && location.lesson.unlocked !== false;
  const lesson = useCurriculumLesson(courseId, structure.data?.id, lessonId, isUnlocked);
  const notes = lessonNotes(lesson.data);
  const note = notes.find(({ id }) => id === materialId);
  const goBack = useGoBack(learnLessonHref(lessonId, courseId));

  const kicker = location ? `${location.moduleTitle} · ${location.lesson.title}` : 'Notatka';
  if (courseId && note?.body) {
    return (
      <NoteText
        key={note.id}
        note={note}
        notes={notes}
        kicker={kicker}
        lessonId={lessonId}
        lessonTitle={location?.lesson.title ?? ''}
        courseId={courseId}
        onBack={goBack}
        onChoose={(id) => router.replace(learnNoteHref(id, lessonId, courseId))}
      />
    );
  }
  const failed = [mine.isError && mine, hasFailed(structure) && structure, hasFailed(lesson) && lesson].find(Boolean);
  const isLoading = courseId === undefined || [structure, lesson].some(isWaiting);
  return (
    <Reader kicker={kicker} title={note?.title ?? 'Notatka'} onBack={goBack}>
      {failed ? (
        <ErrorState
          message={curriculumErrorText(structure.error ?? lesson.error, 'notatki')}
          onRetry={() => void failed.refetch()}
        />
      ) : isLoading ? (
        <Skeleton rows={6} height={18} />
      ) : (
        <EmptyState
          {...(location && !isUnlocked ? LOCKED : GONE)}
          action={<Button label="Wróć do lekcji" onPress={goBack} />}
        />
      )}
    </Reader>
  );
}
