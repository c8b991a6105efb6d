import { useGoBack } from '../../platform/go-back';
import { EmptyState, Screen } from '../../ui';

export function ConversationScreen() {
  return (
    <Screen title="Rozmowa" onBack={useGoBack('/messages')}>
      <EmptyState title="Tu będzie rozmowa." />
    </Screen>
  );
}
