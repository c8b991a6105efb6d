import { useGoBack } from '../../platform/go-back';
import { EmptyState, Screen } from '../../ui';

export function WholeNoteScreen() {
  return (
    <Screen title="Cała notatka" onBack={useGoBack('/learn')}>
      <EmptyState title="Tu będzie cała lekcja w jednej notatce." />
    </Screen>
  );
}
