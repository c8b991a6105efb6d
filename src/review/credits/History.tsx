import { EmptyState, ListRow, Text } from '#/ui';
import { fmtDateTime } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';
import { chargeLine, kr } from './format';
import type { CreditCharge } from './types';

const TONES = { INSUFFICIENT: 'danger', PARTIAL: 'warn' } as const;

export function History({ charges, total }: { charges: readonly CreditCharge[]; total?: number }) {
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
