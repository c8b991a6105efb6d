import { FailureView } from '#/player/parts/FailureView';

type ProblemProps = { text: string; onBack: () => void; onRetry?: () => void };

export const Problem = (props: ProblemProps) => <FailureView icon="err" title="Nie można kontynuować" {...props} />;
