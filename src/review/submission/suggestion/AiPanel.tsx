import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useWriteRunner } from '#/api/write';
import { statusOf } from '#/review/failure';
import { AiLabel, Card, Chip, ErrorText, Skeleton, Text } from '#/ui';
import { space } from '#/ui/theme';
import { useRequestAiSuggestion } from '../queries';
import type { SubmissionDetail } from '../types';
import { OrderStep } from './OrderStep';
import { ReadySuggestion } from './ReadySuggestion';
import { aiPanelState } from './rules';
import type { AiSuggestion } from './types';

type Props = {
  detail: SubmissionDetail;
  /** Takes a suggestion over; missing where there is nothing left to grade. */
  onInsert?: (suggestion: AiSuggestion) => void;
};

/** What AI would say of a work: ordered at a price, then taken over or put aside. */
export function AiPanel({ detail: { id, status, aiSuggestion }, onInsert }: Props) {
  const [dismissed, setDismissed] = useState(false);
  const [noCredits, setNoCredits] = useState(false);
  const [isConfirming, setConfirming] = useState(false);
  const { mutateAsync: order } = useRequestAiSuggestion();
  const { run, busy, error } = useWriteRunner();
  const state = aiPanelState({ waiting: status === 'SUBMITTED', suggestion: aiSuggestion, dismissed, noCredits });
  if (state === 'hidden') return null;

  const send = () =>
    run({
      send: () => order(id),
      done: () => {
        setConfirming(false);
        setDismissed(false);
      },
      failed: (failure) => {
        setConfirming(false);
        const isUnpaid = statusOf(failure) === 402;
        setNoCredits(isUnpaid);
        return isUnpaid ? null : 'Nie udało się zlecić sugestii. Spróbuj ponownie.';
      },
    });

  return (
    <Card kind="panel" style={{ gap: space.md }}>
      <View style={styles.head}>
        <Text variant="section" tone="hi" role="heading" aria-level={2}>
          Sugestia oceny
        </Text>
        <AiLabel label={aiSuggestion?.aiLabel === 'AI_ASSISTED_REVIEWED' ? 'AI_ASSISTED_REVIEWED' : 'AI_GENERATED'} />
      </View>
      {state === 'pending' && (
        <View accessible role="progressbar" aria-label="Sugestia w przygotowaniu" style={{ gap: space.sm }}>
          <Text variant="caption" tone="muted">
            Sugestia w przygotowaniu
          </Text>
          <Skeleton rows={2} height={20} />
        </View>
      )}
      {state === 'ready' && aiSuggestion && (
        <ReadySuggestion suggestion={aiSuggestion} onInsert={onInsert} onDismiss={() => setDismissed(true)} />
      )}
      {state === 'no-credits' && <Chip label="Brak kredytów AI" tone="warn" />}
      <ErrorText live>{error}</ErrorText>
      {state === 'failed' && <Text tone="muted">Sugestia nie powstała.</Text>}
      {(state === 'idle' || state === 'failed') && (
        <OrderStep
          submissionId={id}
          isOpen={isConfirming}
          isBusy={busy !== null}
          onOpen={setConfirming}
          onOrder={() => void send()}
        />
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm },
});
