import { EmptyState, Screen } from '../../ui';

type BillingDashboardProps = { greeting: string; orgName: string | null };

export function BillingDashboard({ greeting, orgName }: BillingDashboardProps) {
  return (
    <Screen title={greeting} subtitle={orgName ?? undefined}>
      <EmptyState title="Tu będzie saldo kredytów AI szkoły." />
    </Screen>
  );
}
