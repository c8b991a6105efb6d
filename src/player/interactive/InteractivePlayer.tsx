import { useGoBack } from '../../platform/go-back';
import { EmptyState, Screen } from '../../ui';

export function InteractivePlayer() {
  return (
    <Screen title="Lekcja interaktywna" onBack={useGoBack('/learn')}>
      <EmptyState title="Tu będzie lekcja krok po kroku." />
    </Screen>
  );
}
