import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { statusOf } from '#/api/problems';
import { AiLabel, Card, Chip, ErrorText, Skeleton, Text, Button } from '#/ui';
import { useStillSent } from '#/ui/draft';
import { useSheetWrite } from '#/ui/sheet-write';
import { sentences } from '#/ui/text/sentences';
import { space } from '#/ui/theme';
import { OrderStep } from './OrderStep';
import { useIsPayable, useRequestAiSuggestion } from './queries';
import { aiPanelState, isSameSuggestion } from './rules';
import type { SubmissionDetail, AiSuggestion } from './types';

type Props = {
  detail: SubmissionDetail;
  /** Takes a suggestion over; missing where there is nothing left to grade. */
  onInsert?: (suggestion: AiSuggestion) => void;
  /** The grade is on its way: nothing can be taken over into it. */
  isLocked: boolean;
};

/** The grade that AI suggests: ordered at a price, then taken over or put aside. */
export function AiPanel({ detail: { id, status, aiSuggestion }, onInsert, isLocked }: Props) {
  const [dismissed, dismiss] = useState<AiSuggestion | null>(null);
  const [noCredits, setNoCredits] = useState(false);
  const [isConfirming, setConfirming] = useState(false);
  const { mutateAsync: order } = useRequestAiSuggestion();
  const write = useSheetWrite();
  const { run, busy } = write;
  useStillSent(`suggestion/${id}`, write);
  const waiting = status === 'SUBMITTED';
  const standing = {
    waiting,
    suggestion: aiSuggestion,
    dismissed: Boolean(aiSuggestion) && isSameSuggestion(dismissed, aiSuggestion),
  };
  // A colleague may have ordered one, though the own order was refused.
  const isThere = aiSuggestion?.status === 'PENDING' || (aiSuggestion?.status === 'READY' && !standing.dismissed);
  const unpaid = aiPanelState({ ...standing, noCredits: noCredits && !isThere });
  // Once the school has credits again, the order is offered again.
  const isPayable = useIsPayable(id, waiting && unpaid === 'no-credits');
  const state = isPayable ? 'idle' : unpaid;
  if (state === 'hidden') return null;

  const send = () =>
    run({
      send: () => order({ id, before: aiSuggestion }),
      done: () => {
        setConfirming(false);
        setNoCredits(false);
        dismiss(null);
      },
      lost: 'Nie udało się zlecić sugestii.',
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
        <ReadySuggestion
          suggestion={aiSuggestion}
          onInsert={onInsert}
          isLocked={isLocked}
          onDismiss={() => dismiss(aiSuggestion)}
        />
      )}
      {state === 'no-credits' && <Chip label="Brak kredytów AI" tone="warn" />}
      <ErrorText live>{write.errorWhile(state === 'idle' || state === 'failed')}</ErrorText>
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

type ReadyProps = Pick<Props, 'onInsert' | 'isLocked'> & { suggestion: AiSuggestion; onDismiss: () => void };

function ReadySuggestion({ suggestion, onInsert, isLocked, onDismiss }: ReadyProps) {
  const { points, maxPoints, checks, comment, pointer } = suggestion;
  return (
    <View style={{ gap: space.sm }}>
      {points != null && <Text variant="title" tone="hi">{`${points} / ${maxPoints} pkt`}</Text>}
      {checks.map(({ met, criterion, note }, index) => (
        <Text
          key={index}
          variant="caption"
          tone={met ? 'text2' : 'warn'}
          aria-label={`${met ? 'Spełnione' : 'Niespełnione'}: ${sentences(criterion, note)}`}
        >
          {`${met ? '✓' : '✗'} ${[criterion, note].filter(Boolean).join(' — ')}`}
        </Text>
      ))}
      {comment && <Text tone="text2">{comment}</Text>}
      {pointer && (
        <Text variant="caption" tone="muted">
          {pointer.text + (pointer.page ? ` (str. ${pointer.page})` : '')}
        </Text>
      )}
      {onInsert && (
        <View style={styles.row}>
          <Button
            variant="primary"
            icon="sparkles"
            label="Przejmij do oceny"
            disabled={isLocked}
            onPress={() => onInsert(suggestion)}
          />
          <Button label="Odrzuć" onPress={onDismiss} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
});
