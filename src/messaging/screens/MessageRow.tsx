import { StyleSheet, View } from 'react-native';
import { AuthorizedImage } from '../../files/open/AuthorizedImage';
import { useCurrentUser } from '../../session/auth';
import { Button, Text } from '../../ui';
import { fmtTime } from '../../ui/dates';
import { radius, space, useTheme } from '../../ui/theme';
import { attachmentUrl } from '../attachments/api';
import { localPreviewOf } from '../drafts/previews';
import { useOutbox } from '../drafts/store';
import type { Message } from '../messages/types';
import { tempIdOf } from '../outbox/model';
import { useOutboxActions } from '../outbox/outbox';

export function MessageRow({ message }: { message: Message }) {
  const { c } = useTheme();
  const { uid } = useCurrentUser();
  const { id, conversationId, senderId, body, sentAt, attachments = [] } = message;
  const tempId = tempIdOf(id);
  const { failure } = useOutbox(conversationId).find((item) => item.tempId === tempId) ?? {};
  const { retry, drop } = useOutboxActions();
  const isMine = senderId === 'me' || senderId === uid;

  return (
    <View style={[styles.row, isMine && styles.mine]}>
      <View style={[styles.bubble, { backgroundColor: isMine ? c.active : c.surface }]}>
        {attachments.map((file) =>
          file.kind === 'IMAGE' && !file.expired ? (
            <AuthorizedImage
              key={file.id}
              url={attachmentUrl(conversationId, file.id)}
              localUri={file.localUri ?? localPreviewOf(file.id)}
              accessibilityLabel={file.fileName}
              style={styles.picture}
            />
          ) : (
            <Text key={file.id}>{file.fileName}</Text>
          ),
        )}
        {body !== '' && <Text>{body}</Text>}
        <Text variant="micro" tone={failure ? 'danger' : 'muted'}>
          {failure?.message ?? fmtTime(sentAt)}
        </Text>
        {failure && (
          <View style={styles.actions}>
            {failure.retryable && <Button size="sm" label="Ponów" onPress={() => retry(conversationId, tempId)} />}
            <Button size="sm" label="Usuń" variant="ghost" onPress={() => drop(conversationId, tempId)} />
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { paddingVertical: space.xs, alignItems: 'flex-start' },
  mine: { alignItems: 'flex-end' },
  bubble: { maxWidth: '80%', padding: space.md, borderRadius: radius.bubble, gap: space.xs },
  picture: { width: 200, height: 150, borderRadius: radius.field },
  actions: { flexDirection: 'row', gap: space.sm },
});
