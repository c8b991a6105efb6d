import { useGoBack } from '../../platform/go-back';
import { EmptyState, Screen } from '../../ui';

export function SubmissionScreen() {
  return (
    <Screen title="Praca" onBack={useGoBack('/work')}>
      <EmptyState title="Tu będzie praca ucznia." />
    </Screen>
  );
}
