import { InteractiveResult } from '../moments/InteractiveResult';
import type { BarAction } from '../page/ActionBar';
import { StepPage } from '../page/StepPage';
import { Waiting } from '../page/Waiting';
import type { InteractivePlayerState } from '../use-interactive-player';
import { useLessonPlace } from './place';

type ResultProps = { lesson: InteractivePlayerState; courseId: string; lessonId: string; onLeave: () => void };

export function Result({ lesson, courseId, lessonId, onLeave }: ResultProps) {
  const { summary, fragments, busy, notice, finish } = lesson;
  const { title } = useLessonPlace(courseId, lessonId);
  const hasFailed = !summary && !busy && notice !== null;
  const action: BarAction = hasFailed
    ? { key: 'retry', label: 'Spróbuj ponownie', variant: 'primary', onPress: finish }
    : { key: 'leave', label: 'Wróć do Nauki', variant: 'primary', disabled: !summary, onPress: onLeave };
  return (
    <StepPage view={summary ? 'result' : 'counting'} actions={[action]}>
      {summary ? (
        <InteractiveResult
          summary={summary}
          titles={new Map(fragments.map((fragment) => [fragment.id, fragment.title]))}
          lessonTitle={title || null}
          parts={fragments.length}
        />
      ) : (
        <Waiting>{hasFailed ? 'Twoje odpowiedzi są zapisane.' : 'Liczę wynik…'}</Waiting>
      )}
    </StepPage>
  );
}
