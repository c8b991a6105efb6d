/*
 * Takes a report of a message and turns into its confirmation once that is sent.
 * `ReportMessageSheet` remembers what was opened, and `Report` holds the form. A press goes
 * through `send`, `run` and `report` to `sendOnce`; the text that comes back lands in `sentText`,
 * which switches the sheet from form to confirmation. A failure takes the same way if its outcome
 * counts as sent, and otherwise becomes the error above the buttons.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { NETWORK_MESSAGE } from '#/api/error-text';
import { useSender } from '#/api/send-once';
import type { Message } from '#/messaging/messages/types';
import { Button, FormError, Input, Labeled, OptionRow, SentPanel, Sheet, useOpened } from '#/ui';
import { useDraft } from '#/ui/draft';
import { useSheetWrite } from '#/ui/sheet-write';
import { space } from '#/ui/theme';
import { Quote } from './MessageActionsSheet';
import {
  reportMessage,
  buildReportBody,
  REPORT_DETAILS_MAX,
  REPORT_REASONS,
  REPORT_SENT_TEXT,
  reportErrorOutcome,
  type ReportReason,
} from './reporting';

type Props = {
  conversationId: string;
  /** Null closes the sheet. */
  message: Message | null;
  senderName?: string;
  onClose: () => void;
};

/** Tells the school's administration of a message. */
export function ReportMessageSheet(props: Props) {
  const { message } = props;
  // All the props are remembered, not just the message, because the parent drops the sender's name
  // at the moment of closing.
  const { value: shown, opening } = useOpened(message && props, message && message.id);
  // `isOpen` comes from the current message, not the remembered one, or the sheet could never
  // close. Before the first opening nothing is drawn.
  return shown?.message && <Report key={opening} {...shown} message={shown.message} isOpen={message !== null} />;
}

/**
 * The cast widens the type; from a bare null, TypeScript would not accept a reason later.
 */
const EMPTY = { reason: null as ReportReason | null, details: '' };

function Report({
  conversationId,
  message,
  senderName,
  isOpen,
  onClose,
}: Props & { message: Message; isOpen: boolean }) {
  /** What the sheet says once the report is there. */
  const [sentText, setSentText] = useState<string | null>(null);
  const write = useSheetWrite(isOpen, NETWORK_MESSAGE);
  const { run, busy, error } = write;
  // The message's id is part of the key, so what was typed about one message doesn't turn up under
  // another. `setEntry` takes the whole entry: both inputs must pass the other's value along, or
  // it would be lost.
  const [{ reason, details }, setEntry] = useDraft(`report-message/${message.id}`, EMPTY, write);
  const sendOnce = useSender();

  // Resolves with the text to show for a report that arrived, and throws for one that didn't.
  // `chosen` is a parameter because `reason` may be null, and the button has ruled that out by
  // then.
  const report = async (chosen: ReportReason) => {
    const body = buildReportBody(chosen, details);
    try {
      // The body goes to `sendOnce` beside the callback, which receives the key to send with it.
      await sendOnce(body, (key) => reportMessage(conversationId, message.id, body, key));
      return REPORT_SENT_TEXT;
    } catch (failure) {
      const { kind, text } = reportErrorOutcome(failure);
      // An error can still mean that the report is there. Returning its text makes `run` treat it
      // as a success, so the user isn't asked to send again.
      if (kind === 'sent') return text;
      // The original failure is passed on, as `failed` below derives the words for the user from
      // it.
      throw failure;
    }
  };
  const send = (chosen: ReportReason) =>
    run({
      send: () => report(chosen),
      lost: 'Nie udało się wysłać zgłoszenia.',
      failed: (failure) => reportErrorOutcome(failure).text,
      // The title is the text that `report` resolved with, so notice and confirmation say the
      // same.
      notice: (title) => ({ title }),
      isSeen: true,
      done: setSentText,
    });

  const isDone = sentText !== null;
  // Until a reason is chosen the send button is disabled; the check in `onPress` also narrows
  // `reason` to a real value. Details are optional, and the input stops at the same maximum that
  // the counter shows.
  return (
    <Sheet
      open={isOpen}
      onClose={onClose}
      wide="dialog"
      title="Zgłoś wiadomość"
      subtitle={isDone ? undefined : 'Zgłoszenie trafi do administracji szkoły i do pelvan.'}
      notice={<FormError>{error}</FormError>}
      footer={
        isDone ? (
          <Button variant="primary" label="Gotowe" onPress={onClose} />
        ) : (
          <>
            <Button label="Anuluj" onPress={onClose} />
            <Button
              variant="primary"
              label="Wyślij zgłoszenie"
              disabled={!reason}
              loading={busy !== null}
              onPress={() => reason && void send(reason)}
            />
          </>
        )
      }
    >
      {isDone ? (
        <SentPanel>{sentText}</SentPanel>
      ) : (
        <>
          <Quote name={senderName} text={message.body} lines={3} />
          <Labeled label="Powód">
            <View role="radiogroup" aria-label="Powód" style={{ gap: space.sm }}>
              {REPORT_REASONS.map(({ id, label }) => (
                <OptionRow
                  key={id}
                  title={label}
                  selected={id === reason}
                  onPress={() => setEntry({ reason: id, details })}
                />
              ))}
            </View>
          </Labeled>
          <Labeled label="Opis (opcjonalnie)" hint={`${details.length}/${REPORT_DETAILS_MAX}`}>
            <Input
              aria-label="Opis zgłoszenia"
              multiline
              numberOfLines={3}
              maxLength={REPORT_DETAILS_MAX}
              placeholder="Co się stało?"
              value={details}
              onChangeText={(text) => setEntry({ reason, details: text })}
              style={{ minHeight: 80 }}
            />
          </Labeled>
        </>
      )}
    </Sheet>
  );
}
