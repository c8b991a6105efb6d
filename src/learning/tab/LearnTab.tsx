import { EmptyState, Screen } from '../../ui';

export function LearnTab() {
  return (
    <Screen title="Nauka">
      <EmptyState title="Tu będzie Twoja ścieżka nauki." />
    </Screen>
  );
}
