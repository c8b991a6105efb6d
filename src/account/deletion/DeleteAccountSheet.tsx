import { useState } from 'react';
import { appClient, call, idem } from '#/api/client';
import { NETWORK_MESSAGE } from '#/api/error-text';
import { useSender } from '#/api/send-once';
import { Button, FormError, SentPanel, Sheet } from '#/ui';
import { useDraft } from '#/ui/draft';
import { useSheetWrite } from '#/ui/sheet-write';
import { DeletionForm } from './DeletionForm';
import {
  buildDeletionBody,
  deletionErrorOutcome,
  deletionOutcomeText,
  deletionSuccessOutcome,
  type AccountDeletionRequest,
  type DeletionRequested,
} from './rules';

type Props = { open: boolean; onClose: () => void; schoolName?: string };

const EMPTY = { reason: '', isSure: false };

/** Repeated with the same key, it is one request. */
async function requestAccountDeletion(body: { reason?: string }, key?: string): Promise<AccountDeletionRequest> {
  const reply = await call<{ id: string; requestedAt: string }>(
    appClient().POST('/me/account-deletion', { params: { header: idem(key) }, body }),
  );
  return { requestId: reply.id, createdAt: reply.requestedAt };
}

/** Asks the school to delete the account. Nothing is deleted from here. */
export function DeleteAccountSheet({ open, onClose, schoolName }: Props) {
  const [requested, setRequested] = useState<DeletionRequested | null>(null);
  const write = useSheetWrite(open, NETWORK_MESSAGE);
  const { run, busy, error, clearError } = write;
  const [entry, setEntry] = useDraft('deletion', EMPTY, write);
  const sendOnce = useSender<object, AccountDeletionRequest>();

  const close = () => {
    setRequested(null);
    clearError();
    onClose();
  };
  const request = async () => {
    const body = buildDeletionBody(entry.reason);
    try {
      return deletionSuccessOutcome(await sendOnce(body, (key) => requestAccountDeletion(body, key)));
    } catch (failure) {
      const outcome = deletionErrorOutcome(failure);
      if (outcome.kind === 'requested') return outcome;
      throw failure;
    }
  };
  const send = () =>
    run({
      send: request,
      failed: (failure) => deletionOutcomeText(deletionErrorOutcome(failure)),
      lost: 'Nie udało się wysłać wniosku o usunięcie konta.',
      notice: (outcome) => ({ title: deletionOutcomeText(outcome) }),
      isSeen: true,
      done: setRequested,
    });
  return (
    <Sheet
      open={open}
      onClose={close}
      wide="dialog"
      title="Usuń konto"
      subtitle={schoolName}
      notice={<FormError>{error}</FormError>}
      footer={
        requested ? (
          <Button variant="primary" label="Gotowe" onPress={close} />
        ) : (
          <>
            <Button label="Anuluj" onPress={close} />
            <Button
              variant="danger"
              label="Wyślij wniosek"
              disabled={!entry.isSure}
              loading={busy !== null}
              onPress={() => void send()}
            />
          </>
        )
      }
    >
      {requested ? (
        <SentPanel>{deletionOutcomeText(requested)}</SentPanel>
      ) : (
        <DeletionForm {...entry} onChange={setEntry} />
      )}
    </Sheet>
  );
}
