import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from '#/api/store';
import { Button, Labeled, Text } from '#/ui';
import { sentences } from '#/ui/text/sentences';
import { space } from '#/ui/theme';
import { attachmentSummary } from '../attachments/rules';
import { AttachmentChips } from '../composer/AttachmentChips';
import { removeDraft, retryDraft, tellLostFiles } from '../drafts/actions';
import { attachmentStore, useDrafts, useOutbox } from '../drafts/store';
import { useOutboxActions } from '../outbox/outbox';

const { subscribe, text } = attachmentStore;

type Props = {
  conversationId: string;
  /** Where the messages themselves don't show, those that did not go out stand here too. */
  withMessages?: boolean;
};

/** What somebody has begun where nobody can write any more: it can be copied, and thrown away. */
export function UnsentWords({ conversationId, withMessages = false }: Props) {
  const { drop } = useOutboxActions();
  const typed = useStore({ subscribe, get: () => text(conversationId) });
  const outbox = useOutbox(conversationId);
  const files = useDrafts(conversationId);
  // Nothing of those can be shown or deleted here.
  useEffect(() => tellLostFiles(conversationId), [conversationId]);
  const messages = withMessages ? outbox.filter(({ serverId }) => !serverId) : [];
  const refused = messages.map(({ body, attachments }) => sentences(body.trim(), attachmentSummary(attachments)));
  const words = [...refused, typed].filter((one) => one.trim());
  if (words.length === 0 && files.length === 0) return null;
  const removeFile = (localId: string) => removeDraft(conversationId, localId);
  const remove = () => {
    attachmentStore.setText(conversationId, '');
    for (const { localId } of files) removeFile(localId);
    for (const { tempId } of messages) drop(conversationId, tempId);
  };
  return (
    <Labeled label="Nie wysłano">
      {words.map((one, index) => (
        <Text key={index} selectable>
          {one}
        </Text>
      ))}
      {files.length > 0 && (
        <View style={styles.files}>
          <AttachmentChips
            drafts={files}
            onRemove={removeFile}
            onRetry={(localId) => retryDraft(conversationId, localId)}
          />
        </View>
      )}
      <Button flush size="sm" variant="ghost" icon="trash" label="Usuń" onPress={remove} />
    </Labeled>
  );
}

const styles = StyleSheet.create({
  // The strip has that much space at its ends.
  files: { marginHorizontal: -space.md },
});
