import { useRouter } from 'expo-router';
import { View } from 'react-native';
import { isWaiting } from '#/api/read';
import type { CurriculumLesson } from '#/courses/curriculum/types';
import { useCurrentUser } from '#/session/auth';
import { Rise, Skeleton } from '#/ui';
import { useFirstLoad } from '#/ui/first-load';
import { space } from '#/ui/theme';
import { learnWholeNoteHref, openInteractiveLesson, openPractice } from '../links';
import { TEST_TYPES } from '../path/build';
import { useCodeExams } from '../tests/queries';
import { InteractiveCard } from './InteractiveCard';
import { LessonHead } from './LessonHead';
import { LessonParts } from './LessonParts';
import type { LessonPageData } from './queries';

type Props = { page: LessonPageData; courseId: string; lesson: CurriculumLesson };

/** One lesson of the course: how the student stands, what to do, and all that belongs to it. */
export function LessonPage({ page, courseId, lesson }: Props) {
  const router = useRouter();
  const { features } = useCurrentUser();
  const exams = useCodeExams(features.includes('CODE_TASKS') ? courseId : null);
  // Its parts would push each other away.
  const isFirstLoad = useFirstLoad(page.isLoading || isWaiting(exams));
  const { id: lessonId, title, description } = lesson;

  const startQuiz = () => {
    if (page.isInteractive) openInteractiveLesson(router, { courseId, lessonId });
    else openPractice(router, { courseId, kind: 'LESSON', lessonId });
  };

  return (
    <View style={{ gap: space.xl }}>
      <LessonHead
        title={title}
        status={page.status}
        isUnlocked={page.isUnlocked}
        description={description}
        aiLabel={page.aiLabel}
        node={page.practised}
        isLoading={page.isStandingLoading}
        isTest={TEST_TYPES.includes(lesson.type)}
        lines={page.lines}
      />
      {page.isPlayed && (
        <Rise index={1}>
          <InteractiveCard
            isPassed={lesson.interactivePassed === true}
            onStart={startQuiz}
            onNote={() => router.navigate(learnWholeNoteHref(lessonId, courseId))}
          />
        </Rise>
      )}
      {isFirstLoad ? (
        <Skeleton rows={4} height={52} />
      ) : (
        <LessonParts page={page} courseId={courseId} lesson={lesson} onQuiz={startQuiz} />
      )}
    </View>
  );
}
