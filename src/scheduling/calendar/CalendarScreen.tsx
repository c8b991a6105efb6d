import { EmptyState, Screen } from '../../ui';

export function CalendarScreen() {
  return (
    <Screen title="Lekcje">
      <EmptyState title="Tu będzie kalendarz Twoich lekcji." />
    </Screen>
  );
}
