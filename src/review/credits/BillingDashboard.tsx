import { useRouter } from 'expo-router';
import { hasFailed, isWaiting } from '#/api/read';
import { NotificationBell } from '#/notifications/NotificationBell';
import { Card, ErrorState, Screen, Section, Skeleton, Text } from '#/ui';
import { useCreditWallet } from './queries';
import { kr } from './texts';

type BillingDashboardProps = { greeting: string; orgName: string | null };

/** The home of someone who only pays the bills. */
export function BillingDashboard({ greeting, orgName }: BillingDashboardProps) {
  const router = useRouter();
  const wallet = useCreditWallet();
  const { data } = wallet;
  const balance = data ? kr(data.balance) : '—';
  return (
    <Screen
      title={greeting}
      subtitle={orgName ?? undefined}
      action={<NotificationBell />}
      maxWidth={720}
      onRefresh={wallet.refetch}
    >
      <Section title="Kredyty AI" bare first>
        {isWaiting(wallet) ? (
          <Skeleton rows={1} />
        ) : hasFailed(wallet) ? (
          <ErrorState compact message="Nie udało się wczytać salda." onRetry={() => void wallet.refetch()} />
        ) : (
          <Card
            accessibilityLabel={`Kredyty AI: ${balance}`}
            onPress={data ? () => router.navigate('/ai-credits') : undefined}
          >
            <Text variant="display" tone="hi">
              {balance}
            </Text>
          </Card>
        )}
      </Section>
    </Screen>
  );
}
