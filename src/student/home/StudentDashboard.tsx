import { EmptyState, Text } from '../../ui';
import { space } from '../../ui/theme';

type StudentDashboardProps = { greeting: string; orgName: string | null };

export function StudentDashboard({ greeting, orgName }: StudentDashboardProps) {
  return (
    <>
      <Text variant="screen" tone="hi" role="heading" style={{ marginTop: space.lg }}>
        {greeting}
      </Text>
      {orgName && <Text tone="muted">{orgName}</Text>}
      <EmptyState title="Tu będzie Twój plan dnia." />
    </>
  );
}
