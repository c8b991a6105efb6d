import { useGoBack } from '../../platform/go-back';
import { EmptyState, Screen } from '../../ui';

export function NoteReader() {
  return (
    <Screen title="Notatka" onBack={useGoBack('/learn')}>
      <EmptyState title="Tu będzie treść notatki." />
    </Screen>
  );
}
