import { StyleSheet, View } from 'react-native';
import { isWaiting } from '#/api/read';
import { Button, Chip, Text } from '#/ui';
import { fmtNumber } from '#/ui/numbers';
import { dotted } from '#/ui/text/dotted';
import { space } from '#/ui/theme';
import { useAiBalance, useAiEstimate } from './queries';
import { canAfford, creditsLabel, estimateBreakdown } from './rules';

type Props = {
  submissionId: string;
  /** The price is shown, and the order can be sent. */
  isOpen: boolean;
  isBusy: boolean;
  onOpen: (isOpen: boolean) => void;
  onOrder: () => void;
};

/** The way to a suggestion: first what it costs and what the school has, then the order. */
export function OrderStep({ submissionId, isOpen, isBusy, onOpen, onOrder }: Props) {
  const query = useAiEstimate(submissionId, true);
  const balance = useAiBalance(isOpen);
  const estimate = query.data;
  const price = estimate?.priced && creditsLabel(estimate.credits);
  if (!isOpen) {
    return (
      <Button
        icon="sparkles"
        label={dotted('Poproś o sugestię', price)}
        disabled={isWaiting(query)}
        loading={isBusy}
        onPress={() => onOpen(true)}
      />
    );
  }
  return (
    <View style={{ gap: space.sm }}>
      {estimate && (
        <View>
          <Text variant="caption" tone="text2">
            {estimateBreakdown(estimate.breakdown)}
          </Text>
          <Text variant="caption" tone="text2">
            {(price ? `Koszt: ${price}` : 'Bez opłaty') +
              (balance === undefined ? '' : ` · saldo: ${fmtNumber(balance)}`)}
          </Text>
        </View>
      )}
      <View style={styles.row}>
        {canAfford(balance, estimate) ? (
          <Button variant="primary" icon="sparkles" label="Zleć sugestię" loading={isBusy} onPress={onOrder} />
        ) : (
          <Chip label="Brak kredytów AI" tone="warn" />
        )}
        <Button label="Anuluj" variant="ghost" disabled={isBusy} onPress={() => onOpen(false)} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm },
});
