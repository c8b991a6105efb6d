/*
 * Shows the staff home screen's greeting and an empty-state notice, with the organisation's name
 * between them unless it is null or an empty string.
 */
import { EmptyState, Text } from '../../ui';
import { space } from '../../ui/theme';

type StaffDashboardProps = { greeting: string; orgName: string | null; role: 'owner' | 'admin' | 'instructor' };

export function StaffDashboard({ greeting, orgName }: StaffDashboardProps) {
  return (
    <>
      <Text variant="screen" tone="hi" role="heading" style={{ marginTop: space.lg }}>
        {greeting}
      </Text>
      {orgName && <Text tone="muted">{orgName}</Text>}
      <EmptyState title="Tu będzie Twój dzień w szkole." />
    </>
  );
}
