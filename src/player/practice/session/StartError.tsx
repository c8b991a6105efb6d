import { startErrorRetryable, startErrorText } from '#/learning/sessions/failures';
import type { SessionKind } from '#/learning/sessions/types';
import { FailureView } from '#/player/FailureView';

type StartErrorProps = {
  /** Null where the address didn't say what to start. */
  error: unknown;
  kind: SessionKind | null;
  onBack: () => void;
  onRetry: () => void;
};

/** The session could not begin: either it is worth another try, or it isn't the time for it. */
export function StartError({ error, kind, onBack, onRetry }: StartErrorProps) {
  const canRetry = error !== null && startErrorRetryable(error);
  const refusal = kind === 'TEST' ? 'Nie da się rozpocząć sprawdzianu' : 'Nie da się teraz rozpocząć';
  return (
    <FailureView
      icon={canRetry ? 'err' : 'lock'}
      title={canRetry ? 'Nie udało się połączyć' : refusal}
      text={error === null ? 'Brakuje danych, żeby zacząć.' : startErrorText(error, kind)}
      onBack={onBack}
      onRetry={canRetry ? onRetry : undefined}
    />
  );
}
