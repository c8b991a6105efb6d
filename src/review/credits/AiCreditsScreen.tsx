import { useGoBack } from '../../platform/go-back';
import { EmptyState, Screen } from '../../ui';

export function AiCreditsScreen() {
  return (
    <Screen title="Kredyty AI" onBack={useGoBack('/profile')}>
      <EmptyState title="Tu będzie saldo szkoły i historia zużycia." />
    </Screen>
  );
}
