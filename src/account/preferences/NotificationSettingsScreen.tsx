import { useGoBack } from '../../platform/go-back';
import { EmptyState, Screen } from '../../ui';

export function NotificationSettingsScreen() {
  return (
    <Screen title="Ustawienia powiadomień" onBack={useGoBack('/profile')}>
      <EmptyState title="Tu wybierzesz, o czym i jak Cię powiadamiamy." />
    </Screen>
  );
}
