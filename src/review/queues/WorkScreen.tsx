import { EmptyState, Screen } from '../../ui';

export function WorkScreen() {
  return (
    <Screen title="Prace">
      <EmptyState title="Tu będą prace i raporty do sprawdzenia." />
    </Screen>
  );
}
