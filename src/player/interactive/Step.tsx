import { useState } from 'react';
import { readAfterFailure } from '#/api/cache';
import { ApiError } from '#/api/problems';
import { HeroStage } from '#/content/illustrations/HeroStage';
import { startErrorRetryable, startErrorText } from '#/learning/sessions/failures';
import type { QuestionResponse } from '#/learning/sessions/types';
import { Rise } from '#/ui';
import { space } from '#/ui/theme';
import { FailureView } from '../parts/FailureView';
import { FlagSheet } from '../question/FlagSheet';
import { QuestionStep } from './QuestionStep';
import { Result } from './Result';
import { Screens } from './Screens';
import { Lead, StepPage, Title, Waiting } from './StepPage';
import { checkIntroText } from './texts';
import type { InteractivePlayerState } from './use-player';
import { Welcome } from './Welcome';

const LOCKED = 'Nie można otworzyć tej lekcji. Sprawdź, czy jest odblokowana, i spróbuj ponownie.';

const Preparing = () => <Waiting>Przygotowuję lekcję…</Waiting>;

type StepProps = { lesson: InteractivePlayerState; courseId: string; lessonId: string; onLeave: () => void };

/** What the lesson shows now. */
export function Step({ lesson, courseId, lessonId, onLeave }: StepProps) {
  const { failure, session, content, fragments, step } = lesson;
  // Both stay for as long as the lesson is open.
  const [drafts, setDrafts] = useState<Record<number, QuestionResponse>>({});
  const [flagged, setFlagged] = useState<string[]>([]);
  const [reported, report] = useState<string | null>(null);

  if (failure) {
    const isLost = failure instanceof ApiError && failure.status === 0;
    const text = isLost ? startErrorText(failure, 'INTERACTIVE') : LOCKED;
    return <Problem text={text} onBack={onLeave} onRetry={startErrorRetryable(failure) ? lesson.start : undefined} />;
  }
  if (!session || content.isPending) {
    const begin = { key: 'begin', label: 'Zaczynamy', variant: 'primary', disabled: true, onPress: () => {} } as const;
    return (
      <StepPage view="preparing" actions={[begin]}>
        <Preparing />
      </StepPage>
    );
  }
  const reload = () => readAfterFailure(() => void content.refetch());
  if (!content.data) return <Problem text="Nie udało się wczytać treści lekcji." onBack={onLeave} onRetry={reload} />;
  if (!step) return <Welcome lesson={lesson} session={session} courseId={courseId} lessonId={lessonId} />;

  switch (step.kind) {
    case 'SCREENS': {
      const fragment = fragments.find(({ id }) => id === step.fragmentId);
      if (fragment) return <Screens lesson={lesson} session={session} step={step} fragment={fragment} />;
      if (content.isFetching) return <Preparing />;
      return <Problem text="Nie udało się wczytać treści fragmentu." onBack={onLeave} onRetry={reload} />;
    }
    case 'CHECK_INTRO': {
      const begin = { key: 'check', label: 'Zaczynamy', variant: 'primary', onPress: lesson.beginCheck } as const;
      return (
        <StepPage view="check" actions={[begin]}>
          <CheckIntro count={session.items.filter(({ role }) => role === 'CHECK').length} />
        </StepPage>
      );
    }
    case 'RESULT':
      return <Result lesson={lesson} courseId={courseId} lessonId={lessonId} onLeave={onLeave} />;
    case 'QUESTION':
    case 'FEEDBACK': {
      const item = session.items.find(({ position }) => position === step.position);
      if (!item) return <Preparing />;
      return (
        <>
          <QuestionStep
            key={item.position}
            lesson={lesson}
            session={session}
            item={item}
            result={step.kind === 'FEEDBACK' ? step.response : null}
            draft={drafts[item.position] ?? {}}
            onDraft={(response) => setDrafts((all) => ({ ...all, [item.position]: response }))}
            flagged={flagged.includes(item.questionId)}
            onFlag={() => report(item.questionId)}
            onLeave={onLeave}
          />
          <FlagSheet
            questionId={reported}
            onClose={() => report(null)}
            onFlagged={(id) => setFlagged((all) => [...all, id])}
          />
        </>
      );
    }
  }
}

type ProblemProps = { text: string; onBack: () => void; onRetry?: () => void };

const Problem = (props: ProblemProps) => <FailureView icon="err" title="Nie można kontynuować" {...props} />;

/** Before the final questions. */
const CheckIntro = ({ count }: { count: number }) => (
  <Rise style={{ flexGrow: 1, justifyContent: 'center', gap: space.lg }}>
    <HeroStage name="exam" size={132} />
    <Title>Sprawdź, co zapamiętałeś</Title>
    <Lead>{checkIntroText(count)}</Lead>
  </Rise>
);
