import { useQueryClient } from '@tanstack/react-query';
import { Suspense } from 'react';
import { useNow } from '#/platform/clock';
import { useAuth, useCurrentUser } from '#/session/auth';
import { roleOf } from '#/session/roles';
import { useMyTenant } from '#/session/tenant';
import { Screen } from '#/ui';
import { Waiting } from './frame/Waiting';
import { BillingDashboard, StaffDashboard, StudentDashboard } from './role-views';

function greetingAt(now: Date): string {
  const hour = now.getHours();
  return hour >= 4 && hour < 18 ? 'Dzień dobry' : 'Dobry wieczór';
}

export const DashboardScreen = () => (
  <Suspense fallback={<Waiting />}>
    <Dashboard />
  </Suspense>
);

function Dashboard() {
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
