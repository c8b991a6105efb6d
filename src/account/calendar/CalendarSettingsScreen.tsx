import { useGoBack } from '../../platform/go-back';
import { EmptyState, Screen } from '../../ui';

export function CalendarSettingsScreen() {
  return (
    <Screen title="Kalendarz" onBack={useGoBack('/profile')}>
      <EmptyState title="Tu połączysz lekcje z innym kalendarzem." />
    </Screen>
  );
}
