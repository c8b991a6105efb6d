import { useGoBack } from '../../platform/go-back';
import { EmptyState, Screen } from '../../ui';

export function LessonDetailScreen() {
  return (
    <Screen title="Lekcja" onBack={useGoBack('/lessons')}>
      <EmptyState title="Tu będą szczegóły lekcji." />
    </Screen>
  );
}
