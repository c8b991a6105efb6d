import { StyleSheet, View } from 'react-native';
import { readAfterFailure } from '#/api/cache';
import { useNow } from '#/platform/clock';
import { haptic } from '#/platform/touch/haptics';
import { Button, Card, Chip, ErrorText, Icon, IconTile, Text, WithEnd } from '#/ui';
import { sentences } from '#/ui/text/sentences';
import { space, useTheme } from '#/ui/theme';
import type { TestItem } from './queries';
import { testCardState, testScore, type TestCardState, type TestScore } from './rules';
import { testMeta } from './texts';

type TestCardProps = {
  item: TestItem;
  title: string;
  onStart: (item: TestItem) => void;
  onResume: (sessionId: string) => void;
};

function actionOf(state: TestCardState): string | null {
  if (state.kind === 'inProgress') return 'Wróć do sprawdzianu';
  if (state.kind === 'available') return state.retry ? 'Podejdź ponownie' : 'Rozpocznij';
  return null;
}

/** A test with what it asks for, how it went, and the one thing to do with it. */
export function TestCard({ item, title, onStart, onResume }: TestCardProps) {
  const { c } = useTheme();
  const now = useNow();
  const { test, my, failed, retry } = item;
  const state = testCardState(test, my, now, failed);
  const score = testScore(my);
  const meta = testMeta(test, my, now);
  const action = actionOf(state);
  const isRunning = state.kind === 'inProgress';
  const actionColor = isRunning ? c.warnFg : c.infoFg;

  const press = () => {
    haptic.select();
    if (state.kind === 'inProgress') onResume(state.sessionId);
    else onStart(item);
  };
  return (
    <Card
      kind="panel"
      onPress={action ? press : undefined}
      accessibilityLabel={sentences(`Sprawdzian: ${title}`, meta, action)}
      style={[styles.card, isRunning && { borderColor: c.warnBd }]}
    >
      <View style={styles.row}>
        <IconTile icon="clipboard" tone="warn" />
        <WithEnd style={styles.texts} end={<Standing score={score} isRunning={isRunning} />}>
          <Text variant="row" weight={600} numberOfLines={2}>
            {title}
          </Text>
          <Text variant="caption" tone="muted" numberOfLines={3}>
            {meta}
          </Text>
        </WithEnd>
      </View>
      {score && <Score {...score} />}
      {state.kind === 'unavailable' && (
        <Text variant="caption" tone="muted">
          {state.reason}
        </Text>
      )}
      {state.kind === 'loading' && <View style={[styles.waiting, { backgroundColor: c.fill }]} />}
      {state.kind === 'error' && (
        <WithEnd
          end={
            <Button label="Spróbuj ponownie" size="sm" onPress={() => readAfterFailure(retry)} style={styles.button} />
          }
        >
          <ErrorText live>Nie udało się pobrać stanu sprawdzianu.</ErrorText>
        </WithEnd>
      )}
      {action && (
        <View style={[styles.footer, { borderTopColor: c.line }]}>
          <Text weight={600} tone="inherit" style={[styles.texts, { color: actionColor }]}>
            {action}
          </Text>
          <Icon name="chevronRight" size={16} color={actionColor} />
        </View>
      )}
    </Card>
  );
}

function Standing({ score, isRunning }: { score: TestScore | null; isRunning: boolean }) {
  if (score) {
    return <Chip label={score.passed ? 'zaliczony' : 'niezaliczony'} tone={score.passed ? 'positive' : 'danger'} />;
  }
  return isRunning && <Chip label="w trakcie" tone="warn" dot />;
}

function Score({ pct, share, passed }: TestScore) {
  const { c } = useTheme();
  return (
    <View style={styles.score}>
      <Text
        variant="screen"
        weight={700}
        tone="inherit"
        style={[styles.figure, { color: passed ? c.okFg : c.dangerFg }]}
      >
        {pct === null ? share : `${pct}%`}
      </Text>
      <Text variant="caption" tone="muted" style={styles.texts}>
        {pct === null ? 'dobrych odpowiedzi' : `${share} dobrze · najlepsze podejście`}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1, minWidth: 0 },
  score: { flexDirection: 'row', alignItems: 'baseline', gap: space.sm },
  figure: { fontVariant: ['proportional-nums'] },
  waiting: { width: '40%', height: 14, borderRadius: 7 },
  button: { alignSelf: 'center' },
  footer: { flexDirection: 'row', alignItems: 'center', gap: space.sm, paddingTop: space.md, borderTopWidth: 1 },
});
