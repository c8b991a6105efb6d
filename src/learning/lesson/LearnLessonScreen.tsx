import { useGoBack } from '../../platform/go-back';
import { EmptyState, Screen } from '../../ui';

export function LearnLessonScreen() {
  return (
    <Screen title="Lekcja kursu" onBack={useGoBack('/learn')}>
      <EmptyState title="Tu będą materiały i zadania tej lekcji." />
    </Screen>
  );
}
