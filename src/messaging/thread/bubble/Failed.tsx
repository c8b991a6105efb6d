/*
 * Shows a failed outgoing message's reason and the ways out of it: send again, correct or delete.
 * The buttons act on the outbox through conversationId and tempId. Correcting takes the entry out
 * of the outbox and hands it to the drafts, while deleting just drops it. Both then report through
 * onTakenOut whether the text is now in the field.
 */
import { StyleSheet, View, type AccessibilityProps } from 'react-native';
import { useConversation } from '#/messaging/conversations/queries';
import { putBack } from '#/messaging/drafts/actions';
import { useOutboxActions } from '#/messaging/outbox/outbox';
import type { OutgoingMessage } from '#/messaging/outbox/outgoing';
import { Button, Text } from '#/ui';
import { tellNotice } from '#/ui/notices';
import { space } from '#/ui/theme';

type Props = { outgoing: OutgoingMessage; spoken?: AccessibilityProps; onTakenOut: (isInField: boolean) => void };

/** Why a message did not go out, and what can be done about it. */
export function Failed({ outgoing, spoken, onTakenOut }: Props) {
  const { retry, takeBack, drop } = useOutboxActions();
  const { conversationId, tempId, failure } = outgoing;
  // Unknown counts as allowed: until the conversation has loaded, canPost is undefined, which is
  // not false.
  const canWrite = useConversation(conversationId).data?.canPost !== false;
  const correct = () => {
    const item = takeBack(conversationId, tempId);
    // If the outbox gives nothing back, the field stays untouched and no notice claims otherwise.
    if (!item) return;
    putBack(item);
    onTakenOut(true);
    tellNotice({ title: 'Wiadomość jest znowu w polu.' });
  };
  const remove = () => {
    drop(conversationId, tempId);
    onTakenOut(false);
  };
  // A failure without retryable: false offers sending again. Otherwise correcting is offered,
  // provided the person can write.
  return (
    <View style={styles.block}>
      {failure && (
        <Text variant="label" weight={400} tone="danger" align="right">
          {failure.message}
        </Text>
      )}
      <Text {...spoken} variant="label" tone="danger">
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

const styles = StyleSheet.create({
  block: { alignItems: 'flex-end', gap: 2, paddingTop: 2 },
  ways: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: space.sm, paddingTop: 2 },
});
