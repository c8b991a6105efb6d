import { StyleSheet, View } from 'react-native';
import { useNow } from '#/platform/clock';
import { Card, Chip, Text } from '#/ui';
import { fmtNumber } from '#/ui/numbers';
import { space, useTheme } from '#/ui/theme';
import { balanceParts, dayLabel, kr, partCaption, type BalancePart } from './texts';
import type { CreditWallet } from './types';

export function Balance({ wallet }: { wallet: CreditWallet }) {
  const { balance, alert, lots, nextPoolResetAt, poolCredits } = wallet;
  const now = useNow();
  const parts = balanceParts(lots, now.getTime());
  return (
    <Card style={{ gap: space.md }}>
      <View>
        <Text variant="label" upper tone="muted2">
          Saldo
        </Text>
        <View style={styles.amount}>
          <Text variant="display" tone="hi">
            {fmtNumber(balance)}
          </Text>
          <Text tone="muted">{balance === 1 ? 'kredyt AI' : 'kredytów AI'}</Text>
        </View>
        {nextPoolResetAt && poolCredits > 0 && (
          <Text variant="caption" tone="muted">
            {`Pula planu odnowi się ${dayLabel(nextPoolResetAt, now)}: ${kr(poolCredits)}.`}
          </Text>
        )}
      </View>
      {alert === 'DEPLETED' && <Chip tone="danger" label="Kredyty się skończyły — AI jest wstrzymane" />}
      {alert && alert !== 'DEPLETED' && <Chip tone="warn" label="Zużyto ponad 80 % puli" />}
      {parts.length > 0 && <Parts parts={parts} now={now} />}
    </Card>
  );
}

function Parts({ parts, now }: { parts: readonly BalancePart[]; now: Date }) {
  const { c } = useTheme();
  return (
    <>
      <View style={styles.bar} aria-hidden>
        {parts.map(({ source, color, remaining }) => (
          <View key={source} style={{ flexGrow: remaining, minWidth: 3, backgroundColor: c[color] }} />
        ))}
      </View>
      {parts.map((part) => (
        <View key={part.source} accessible style={styles.part}>
          <View style={[styles.dot, { backgroundColor: c[part.color] }]} />
          <View style={styles.texts}>
            <Text>{part.name}</Text>
            <Text variant="caption" tone="muted">
              {partCaption(part, now)}
            </Text>
          </View>
          <Text weight={600}>{kr(part.remaining)}</Text>
        </View>
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  amount: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', gap: space.sm },
  bar: { flexDirection: 'row', gap: 2, height: 8, overflow: 'hidden', borderRadius: 4 },
  part: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  dot: { width: 10, height: 10, borderRadius: 5 },
  texts: { flex: 1 },
});
