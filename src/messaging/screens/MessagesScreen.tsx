import { EmptyState, Screen } from '../../ui';

export function MessagesScreen() {
  return (
    <Screen title="Wiadomości">
      <EmptyState title="Tu będą Twoje rozmowy." />
    </Screen>
  );
}
