import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { onForeground } from '../../platform/app-state';
import { Banner, Button, IconButton, Input, Text } from '../../ui';
import { space } from '../../ui/theme';
import { pickInto, removeDraft, restorePendingCamera, retryDraft } from '../drafts/actions';
import { canSend, chipAccessibilityLabel, chipMeta, draftNotice, planSend } from '../drafts/rules';
import { attachmentStore, useComposerNotice, useDrafts } from '../drafts/store';
import type { DraftAttachment } from '../drafts/types';

export type ComposerProps = {
  conversationId: string;
  /** Takes the text, which may be empty, and the files that go with it. */
  onSend: (body: string, drafts: DraftAttachment[]) => void;
  /** Whether files can go with a message. */
  attachments?: boolean;
  allowCamera?: boolean;
  /** For a composer in a sheet: its emoji panel is low. */
  compactEmoji?: boolean;
};

/** Where a message is written, at the foot of its conversation. */
export function Composer({ conversationId, onSend }: ComposerProps) {
  const [text, setText] = useState(() => attachmentStore.text(conversationId));
  const drafts = useDrafts(conversationId);
  const notice = useComposerNotice(conversationId)?.text ?? draftNotice(drafts);
  const write = (next: string) => {
    setText(next);
    attachmentStore.setText(conversationId, next);
  };

  useEffect(() => {
    const restore = () => void restorePendingCamera(conversationId);
    restore();
    return onForeground(restore);
  }, [conversationId]);

  const submit = () => {
    const { send, keep } = planSend(drafts);
    onSend(text.trim(), send);
    write('');
    attachmentStore.setDrafts(conversationId, () => keep);
  };

  return (
    <View style={styles.field}>
      {notice && (
        <Banner tone="danger" live="polite">
          {notice}
        </Banner>
      )}
      {drafts.map((draft) => (
        <View key={draft.localId} style={styles.row}>
          <Text style={styles.name} numberOfLines={1} aria-label={chipAccessibilityLabel(draft)}>
            {`${draft.name} · ${chipMeta(draft)}`}
          </Text>
          {draft.failure?.retryable && (
            <IconButton icon="repeat" label="Ponów" ghost onPress={() => retryDraft(conversationId, draft.localId)} />
          )}
          <IconButton icon="x" label="Usuń" ghost onPress={() => removeDraft(conversationId, draft.localId)} />
        </View>
      ))}
      <View style={styles.row}>
        <IconButton
          icon="plus"
          label="Dodaj załącznik"
          ghost
          onPress={() => void pickInto(conversationId, 'library')}
        />
        <Input
          multiline
          value={text}
          onChangeText={write}
          placeholder="Napisz wiadomość…"
          accessibilityLabel="Treść wiadomości"
          style={styles.name}
        />
        <Button label="Wyślij" icon="send" variant="primary" disabled={!canSend(text, drafts)} onPress={submit} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  field: { paddingVertical: space.sm, gap: space.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  name: { flex: 1 },
});
