import { StyleSheet, View, type AccessibilityProps } from 'react-native';
import { useOutboxActions } from '#/messaging/outbox/outbox';
import type { OutgoingMessage } from '#/messaging/outbox/types';
import { Button, Text } from '#/ui';
import { space } from '#/ui/theme';

/** Why a message did not go out, and what can be done about it. */
export function Failed({ outgoing, spoken }: { outgoing: OutgoingMessage; spoken?: AccessibilityProps }) {
  const { retry, drop } = useOutboxActions();
  const { conversationId, tempId, failure } = outgoing;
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
        {failure?.retryable !== false && (
          <Button size="sm" icon="repeat" label="Wyślij ponownie" onPress={() => retry(conversationId, tempId)} />
        )}
        <Button size="sm" variant="ghost" icon="trash" label="Usuń" onPress={() => drop(conversationId, tempId)} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { alignItems: 'flex-end', gap: 2, paddingTop: 2 },
  ways: { flexDirection: 'row', gap: space.sm, paddingTop: 2 },
});
