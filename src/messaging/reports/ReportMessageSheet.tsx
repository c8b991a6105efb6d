import { useRef, useState } from 'react';
import { View } from 'react-native';
import { keepKey, type KeptKey } from '../../api/kept-key';
import { Button, FormError, Input, Labeled, OptionRow, SentPanel, Sheet, useOpened } from '../../ui';
import { space } from '../../ui/theme';
import type { Message } from '../messages/types';
import { Quote } from '../thread/actions/MessageActionsSheet';
import { reportMessage } from './api';
import {
  buildReportBody,
  REPORT_DETAILS_MAX,
  REPORT_REASONS,
  REPORT_SENT_TEXT,
  reportErrorOutcome,
  type ReportOutcome,
  type ReportReason,
} from './rules';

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
  const { value: shown, opening } = useOpened(message && props, message && message.id);
  return shown?.message && <Report key={opening} {...shown} message={shown.message} isOpen={message !== null} />;
}

function Report({
  conversationId,
  message,
  senderName,
  isOpen,
  onClose,
}: Props & { message: Message; isOpen: boolean }) {
  const [reason, setReason] = useState<ReportReason | null>(null);
  const [details, setDetails] = useState('');
  const [isSending, setSending] = useState(false);
  const [outcome, setOutcome] = useState<ReportOutcome | null>(null);
  const kept = useRef<KeptKey>(null);

  const send = async (chosen: ReportReason) => {
    const body = buildReportBody(chosen, details);
    kept.current = keepKey(kept.current, JSON.stringify(body));
    setSending(true);
    setOutcome(null);
    const result = await reportMessage(conversationId, message.id, body, kept.current.key).then(
      (): ReportOutcome => ({ kind: 'sent', text: REPORT_SENT_TEXT }),
      reportErrorOutcome,
    );
    setSending(false);
    setOutcome(result);
  };

  const isDone = outcome?.kind === 'sent';
  return (
    <Sheet
      open={isOpen}
      onClose={onClose}
      wide="dialog"
      title="Zgłoś wiadomość"
      subtitle={isDone ? undefined : 'Zgłoszenie trafi do administracji szkoły i do pelvan.'}
      dirty={!isDone && !isSending && details.trim() !== ''}
      notice={<FormError>{outcome?.kind === 'error' ? outcome.text : null}</FormError>}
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
              loading={isSending}
              onPress={() => reason && void send(reason)}
            />
          </>
        )
      }
    >
      {isDone ? (
        <SentPanel>{outcome.text}</SentPanel>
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
                  disabled={isSending}
                  onPress={() => setReason(id)}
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
              readOnly={isSending}
              value={details}
              onChangeText={setDetails}
              style={{ minHeight: 80 }}
            />
          </Labeled>
        </>
      )}
    </Sheet>
  );
}
