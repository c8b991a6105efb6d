import { EmptyState, Screen } from '../../ui';

export function StudentLessonsScreen() {
  return (
    <Screen title="Lekcje">
      <EmptyState title="Tu będą Twoje lekcje." />
    </Screen>
  );
}
