import { useQueryClient } from '@tanstack/react-query';
import { Suspense } from 'react';
import { View } from 'react-native';
import { useNow } from '../../platform/clock';
import { useAuth, useCurrentUser } from '../../session/auth';
import { roleOf } from '../../session/roles';
import { Screen, Skeleton } from '../../ui';
import { space } from '../../ui/theme';
import { BillingDashboard, StaffDashboard, StudentDashboard } from '../role-views';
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
  return (
    <Screen onRefresh={role === 'student' ? () => cache.refetchQueries({ type: 'active' }) : undefined}>
      <Suspense fallback={<Waiting />}>
        {role === 'student' ? (
          <StudentDashboard greeting={greeting} orgName={orgName} />
        ) : (
          <StaffDashboard greeting={greeting} orgName={orgName} role={role} />
        )}
      </Suspense>
    </Screen>
  );
}

const Waiting = () => (
  <View style={{ paddingTop: space.lg }}>
    <Skeleton rows={4} />
  </View>
);
