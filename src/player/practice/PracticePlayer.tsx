import { useGoBack } from '../../platform/go-back';
import { EmptyState, Screen } from '../../ui';

export function PracticePlayer() {
  return (
    <Screen title="Ćwiczenia" onBack={useGoBack('/learn')}>
      <EmptyState title="Tu będą pytania." />
    </Screen>
  );
}
