import { useGoBack } from '../../platform/go-back';
import { EmptyState, Screen } from '../../ui';

export function PersonScreen() {
  return (
    <Screen title="Uczeń" onBack={useGoBack('/people')}>
      <EmptyState title="Tu będą kursy i lekcje tej osoby." />
    </Screen>
  );
}
