import { useQueryClient } from '@tanstack/react-query';
import { useNow } from '../../platform/clock';
import { BillingDashboard } from '../../review/credits/BillingDashboard';
import { StaffDashboard } from '../../scheduling/home/StaffDashboard';
import { StudentDashboard } from '../../scheduling/student-home/StudentDashboard';
import { useAuth, useCurrentUser } from '../../session/auth';
import { roleOf } from '../../session/roles';
import { Screen } from '../../ui';
import { greetingAt } from './greeting';
import { useMyTenant } from './school';

export function DashboardScreen() {
  const user = useCurrentUser();
  const { tenant, tenantLabel } = useAuth();
  const cache = useQueryClient();
  const { data: school } = useMyTenant(user.isAdmin);
  const greeting = greetingAt(useNow());
  const orgName = school?.name ?? (tenant ? tenantLabel(tenant) : null);
  const role = roleOf(user);

  if (role === 'billing') return <BillingDashboard greeting={greeting} orgName={orgName} />;
  if (role === 'student') {
    return (
      <Screen onRefresh={() => cache.refetchQueries({ type: 'active' })}>
        <StudentDashboard greeting={greeting} orgName={orgName} />
      </Screen>
    );
  }
  return (
    <Screen>
      <StaffDashboard greeting={greeting} orgName={orgName} role={role} />
    </Screen>
  );
}
