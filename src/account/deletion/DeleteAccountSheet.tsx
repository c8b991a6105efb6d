import { useRef, useState } from 'react';
import { keepKey, type KeptKey } from '../../api/kept-key';
import { requestAccountDeletion } from '../../session/account-deletion';
import { Button, FormError, SentPanel, Sheet } from '../../ui';
import { DeletionForm } from './DeletionForm';
import {
  buildDeletionBody,
  deletionErrorOutcome,
  deletionOutcomeText,
  deletionSuccessOutcome,
  type DeletionOutcome,
} from './rules';

type Props = { open: boolean; onClose: () => void; schoolName?: string };

const EMPTY = { reason: '', isSure: false };

/** Asks the school to delete the account. Nothing is deleted from here. */
export function DeleteAccountSheet({ open, onClose, schoolName }: Props) {
  const [entry, setEntry] = useState(EMPTY);
  const [isSending, setSending] = useState(false);
  const [outcome, setOutcome] = useState<DeletionOutcome | null>(null);
  // Also tells a late answer that the sheet was closed meanwhile.
  const kept = useRef<KeptKey>(null);

  const close = () => {
    kept.current = null;
    setEntry(EMPTY);
    setSending(false);
    setOutcome(null);
    onClose();
  };
  const send = async () => {
    const body = buildDeletionBody(entry.reason);
    const mine = keepKey(kept.current, JSON.stringify(body));
    kept.current = mine;
    setSending(true);
    setOutcome(null);
    const result = await requestAccountDeletion(body, mine.key).then(deletionSuccessOutcome, deletionErrorOutcome);
    if (kept.current !== mine) return;
    setSending(false);
    setOutcome(result);
  };

  const isDone = outcome?.kind === 'requested';
  return (
    <Sheet
      open={open}
      onClose={close}
      wide="dialog"
      title="Usuń konto"
      subtitle={schoolName}
      notice={<FormError>{outcome?.kind === 'error' ? outcome.text : null}</FormError>}
      footer={
        isDone ? (
          <Button variant="primary" label="Gotowe" onPress={close} />
        ) : (
          <>
            <Button label="Anuluj" onPress={close} />
            <Button
              variant="danger"
              label="Wyślij wniosek"
              disabled={!entry.isSure}
              loading={isSending}
              onPress={() => void send()}
            />
          </>
        )
      }
    >
      {isDone ? (
        <SentPanel>{deletionOutcomeText(outcome)}</SentPanel>
      ) : (
        <DeletionForm {...entry} isSending={isSending} onChange={setEntry} />
      )}
    </Sheet>
  );
}
