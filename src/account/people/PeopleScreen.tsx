import { useGoBack } from '../../platform/go-back';
import { EmptyState, Screen } from '../../ui';

export function PeopleScreen() {
  return (
    <Screen title="Uczniowie" onBack={useGoBack('/profile')}>
      <EmptyState title="Tu będzie lista osób." />
    </Screen>
  );
}
