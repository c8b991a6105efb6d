/*
 * Puts a lesson page together from data that is already loaded: the head, the card for a played
 * lesson and the remaining parts. It fetches nothing itself, but decides where starting the quiz
 * leads, and hands that one function to both the card and the parts.
 */
import { useRouter } from 'expo-router';
import { View } from 'react-native';
import type { CurriculumLesson } from '#/courses/curriculum/types';
import { Rise } from '#/ui';
import { space } from '#/ui/theme';
import { learnWholeNoteHref, openInteractiveLesson, openPractice } from '../links';
import { TEST_TYPES } from '../path/build';
import { InteractiveCard } from './InteractiveCard';
import { LessonHead } from './LessonHead';
import { LessonParts } from './LessonParts';
import type { LessonPageData } from './queries';

type Props = { page: LessonPageData; courseId: string; lesson: CurriculumLesson };

/** One lesson of the course: how the student stands, what to do, and all that belongs to it. */
export function LessonPage({ page, courseId, lesson }: Props) {
  const router = useRouter();
  const { id: lessonId, title, description } = lesson;

  // The target depends on isInteractive, while the card depends on isPlayed. The quiz button in
  // the parts therefore leads to the right place even where no card is drawn.
  const startQuiz = () => {
    if (page.isInteractive) openInteractiveLesson(router, { courseId, lessonId });
    else openPractice(router, { courseId, kind: 'LESSON', lessonId });
  };

  // interactivePassed must be exactly true, so a missing value counts as not passed.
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
      <LessonParts page={page} courseId={courseId} lesson={lesson} onQuiz={startQuiz} />
    </View>
  );
}
