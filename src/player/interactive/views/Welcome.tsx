import { usePracticeOverview } from '#/learning/practice/queries';
import type { PracticeSession } from '#/learning/sessions/types';
import { lessonMinutes } from '../copy/welcome';
import { LessonWelcome } from '../moments/LessonWelcome';
import { StepPage } from '../page/StepPage';
import { passedFragments } from '../steps/reading';
import type { InteractivePlayerState } from '../use-interactive-player';
import { useLessonPlace } from './place';

type WelcomeProps = { lesson: InteractivePlayerState; session: PracticeSession; courseId: string; lessonId: string };

export function Welcome({ lesson, session, courseId, lessonId }: WelcomeProps) {
  const { fragments, resumed, begin } = lesson;
  const { title, moduleTitle, number, count } = useLessonPlace(courseId, lessonId);
  const streak = usePracticeOverview(courseId).data?.streak;
  const screens = fragments.reduce((sum, { body }) => sum + (body.screens?.length ?? 0), 0);
  const questions = session.items.length;
  const label = resumed ? 'Kontynuuj' : 'Zaczynamy';
  return (
    <StepPage view="welcome" actions={[{ key: 'begin', label, variant: 'primary', onPress: begin }]}>
      <LessonWelcome
        title={title}
        moduleTitle={moduleTitle}
        lessonNumber={number}
        lessonCount={count}
        topics={fragments.map((fragment) => fragment.title)}
        minutes={lessonMinutes(screens, questions)}
        screens={screens}
        questions={questions}
        streakDays={streak?.days ?? null}
        resumed={resumed}
        {...passedFragments(session)}
      />
    </StepPage>
  );
}
