import { useGoBack } from '../../platform/go-back';
import { EmptyState, Screen } from '../../ui';

export function NotificationsScreen() {
  return (
    <Screen title="Powiadomienia" onBack={useGoBack('/')}>
      <EmptyState title="Tu będą Twoje powiadomienia." />
    </Screen>
  );
}
