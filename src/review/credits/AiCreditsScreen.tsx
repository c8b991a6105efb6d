import { hasFailed, isWaiting } from '#/api/read';
import { useNow } from '#/platform/clock';
import { ToTab, useGoBack } from '#/platform/window/go-back';
import { EmptyState, ErrorState, Screen, Section, Skeleton, ListRow, Text } from '#/ui';
import { fmtDateTime } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';
import { Balance } from './Balance';
import { useCreditAccess, useCreditHistory, useCreditWallet } from './queries';
import { dayLabel, chargeLine, kr } from './texts';
import type { CreditCharge } from './types';

export const AiCreditsScreen = () => (useCreditAccess() ? <AiCredits /> : <ToTab />);

/** What the school has left to pay its AI with, and what it was used for. */
function AiCredits() {
  const now = useNow();
  const wallet = useCreditWallet();
  const { from, summary, charges } = useCreditHistory(wallet.data?.cycleStartedAt, Boolean(wallet.data));
  const refresh = () => Promise.all([wallet.refetch(), ...(wallet.data ? [summary.refetch(), charges.refetch()] : [])]);
  return (
    <Screen
      title="Kredyty AI"
      subtitle="Saldo szkoły i ostatnie naliczenia"
      maxWidth={720}
      onBack={useGoBack('/')}
      onRefresh={refresh}
    >
      {isWaiting(wallet) && <Skeleton rows={2} />}
      {hasFailed(wallet) && (
        <ErrorState compact message="Nie udało się wczytać salda." onRetry={() => void wallet.refetch()} />
      )}
      {wallet.data === null && <EmptyState title="Szkoła nie ma jeszcze konta kredytów AI" />}
      {wallet.data && (
        <>
          <Balance wallet={wallet.data} />
          <Section title={`Zużycie od ${dayLabel(from, now)}`}>
            {isWaiting(charges) && <Skeleton rows={3} />}
            {hasFailed(charges) && (
              <ErrorState compact message="Nie udało się wczytać historii." onRetry={() => void charges.refetch()} />
            )}
            {charges.data && <History charges={charges.data} total={summary.data?.totalCharged} />}
          </Section>
        </>
      )}
    </Screen>
  );
}

const TONES = { INSUFFICIENT: 'danger', PARTIAL: 'warn' } as const;

function History({ charges, total }: { charges: readonly CreditCharge[]; total?: number }) {
  if (charges.length === 0) {
    return (
      <EmptyState
        title="Nic jeszcze nie pobrano"
        text="Lekcje z AI, pytania, materiały i elementy tablicy pojawią się tu po wykonaniu."
      />
    );
  }
  return (
    <>
      {total !== undefined && <Text weight={600}>{`Razem: ${kr(total)}`}</Text>}
      {charges.map((charge, index) => {
        const { title, detail, amount } = chargeLine(charge);
        return (
          <ListRow
            key={charge.id}
            title={dotted(title, detail)}
            subtitle={fmtDateTime(charge.occurredAt)}
            right={<Text tone={TONES[charge.status as keyof typeof TONES] ?? 'text'}>{amount}</Text>}
            last={index === charges.length - 1}
          />
        );
      })}
    </>
  );
}
