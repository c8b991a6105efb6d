// What stands below a message: when it was sent and who has read it, or why it did not go out.

import { StyleSheet, View, type AccessibilityProps } from 'react-native';
import { takeWithinLimit } from '#/messaging/attachments/rules';
import { useConversation } from '#/messaging/conversations/queries';
import { putBack } from '#/messaging/drafts/actions';
import { attachmentStore } from '#/messaging/drafts/store';
import type { Message } from '#/messaging/messages/types';
import { useOutboxActions } from '#/messaging/outbox/outbox';
import { outgoingProgress, type OutgoingMessage } from '#/messaging/outbox/outgoing';
import { Button, DottedRow, Icon, Pressable, Text } from '#/ui';
import { fmtTime } from '#/ui/dates';
import { tellNotice } from '#/ui/notices';
import { space, useTheme } from '#/ui/theme';
import { readCountOf } from './rules';

/** What a screen reader says of the message, where it has no text of its own. */
type Spoken = { spoken?: AccessibilityProps };

/**
 * An outgoing entry switches the line from the sent time to the upload progress. Leaving out
 * onReads hides the button that opens the list of readers.
 */
type MetaProps = Spoken & {
  message: Message;
  mine: boolean;
  seen: boolean;
  outgoing?: OutgoingMessage;
  onReads?: () => void;
};

export function Meta({ message, mine, seen, outgoing, onReads, spoken }: MetaProps) {
  const { c } = useTheme();
  const { sentAt, pinnedAt, sessionId, recipientCount } = message;
  // Null means there is no progress to show, and the line then falls back to the sent time. Zero
  // is a real value, so the checks below compare with null.
  const progress = outgoing ? outgoingProgress(outgoing) : null;
  const reads = mine ? readCountOf(message) : null;
  // The count of readers wins over the plain 'Przeczytane', which appears only if there is no
  // count and seen is set.
  const read = reads ?? (seen ? 'Przeczytane' : null);
  // A progress of 0.426 reads 'Wysyłanie · 43 %'.
  const time = progress === null ? fmtTime(sentAt) : `Wysyłanie · ${Math.round(100 * progress)} %`;
  // The message says its time by itself.
  const isSaid = !spoken && progress === null && !sessionId;
  // The reader count is hidden from screen readers, but 'Przeczytane' is not. The button needs a
  // count, a handler and at least one recipient; a missing recipientCount is taken as 0 and hides
  // it.
  return (
    <DottedRow>
      <View style={styles.part}>
        {pinnedAt && <Icon name="pin" size={11} strokeWidth={2} color={c.muted3} />}
        <Text {...spoken} aria-hidden={isSaid} variant="label" weight={400} tone="muted3">
          {time + (sessionId ? ' · z lekcji' : '')}
        </Text>
      </View>
      {read && (
        <View style={styles.part}>
          <Icon name="checks" size={13} strokeWidth={2} color={c.muted3} />
          <Text aria-hidden={reads !== null} variant="label" weight={400} tone="muted3">
            {read}
          </Text>
        </View>
      )}
      {reads && onReads && (recipientCount ?? 0) > 0 && (
        <Pressable
          role="button"
          aria-label="Kto przeczytał"
          hitSlop={{ top: 14, bottom: 14, left: 8, right: 12 }}
          onPress={onReads}
        >
          <Text variant="label" tone="info">
            Kto?
          </Text>
        </Pressable>
      )}
    </DottedRow>
  );
}

type FailedProps = Spoken & {
  outgoing: OutgoingMessage;
  /** Called once the message was deleted, or put back into the field. */
  onTakenOut: (isInField: boolean) => void;
};

/** What can be done about a message that did not go out. */
export function Failed({ outgoing, spoken, onTakenOut }: FailedProps) {
  // All three actions find the message by conversationId and tempId together.
  const { retry, takeBack, drop } = useOutboxActions();
  const { conversationId, tempId, failure } = outgoing;
  // Only an explicit false forbids writing. While the conversation has not loaded, data is
  // undefined and the person counts as able to write.
  const canWrite = useConversation(conversationId).data?.canPost !== false;
  // Moves the message from the outbox back into the field. The order matters: the attachment limit
  // is checked before takeBack, so a message whose files do not fit stays in the outbox with its
  // buttons.
  const correct = () => {
    // The files already waiting in the field count towards the limit together with those of the
    // message.
    const { error } = takeWithinLimit(attachmentStore.drafts(conversationId).length, outgoing.attachments);
    if (error) return attachmentStore.setNotice(conversationId, { text: error.message });
    const item = takeBack(conversationId, tempId);
    // With nothing taken back there is nothing to put into the field, so neither the callback nor
    // the notice may follow.
    if (!item) return;
    // Clears the notice that an earlier attempt over the limit may have left.
    attachmentStore.setNotice(conversationId, null);
    putBack(item);
    onTakenOut(true);
    tellNotice({ title: 'Wiadomość wróciła do pola tekstowego.' });
  };
  // Passes false to onTakenOut, because the text does not return to the field as it does in
  // correct.
  const remove = () => {
    drop(conversationId, tempId);
    onTakenOut(false);
  };
  // Sending again is offered unless the failure says retryable: false, so a missing failure also
  // allows it. With retryable false, correcting takes its place if the person can write; otherwise
  // only deleting is left. 'Nie wysłano' is hidden from screen readers unless it carries the
  // spoken label for the message.
  return (
    <View style={styles.failed}>
      {failure && (
        <Text variant="label" weight={400} tone="danger" align="right">
          {failure.message}
        </Text>
      )}
      <Text {...spoken} aria-hidden={!spoken} variant="label" tone="danger">
        Nie wysłano
      </Text>
      <View style={styles.ways}>
        {failure?.retryable !== false ? (
          <Button size="sm" icon="repeat" label="Wyślij ponownie" onPress={() => retry(conversationId, tempId)} />
        ) : (
          canWrite && <Button size="sm" icon="pencil" label="Popraw" onPress={correct} />
        )}
        <Button size="sm" variant="ghost" icon="trash" label="Usuń" onPress={remove} />
      </View>
    </View>
  );
}

/**
 * Wrapping lets the buttons go onto a second row in a narrow bubble.
 */
const styles = StyleSheet.create({
  part: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  failed: { alignItems: 'flex-end', gap: 2, paddingTop: 2 },
  ways: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: space.sm, paddingTop: 2 },
});
