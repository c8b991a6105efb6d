import { useEffect, useState, type ComponentRef, type RefObject } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';
import { useStore } from '#/api/store';
import { onForeground } from '#/platform/app-state';
import { keepsFocus, leaveButton } from '#/platform/focus/focus';
import { haptic } from '#/platform/touch/haptics';
import { useEscape } from '#/platform/window/back';
import { IconButton } from '#/ui';
import { FormContext } from '#/ui/form';
import { space, useTheme } from '#/ui/theme';
import { removeDraft, restorePendingCamera, retryDraft, tellLostFiles, useIsPicking } from '../drafts/actions';
import { canSend } from '../drafts/rules';
import { useDrafts, type DraftAttachment } from '../drafts/store';
import type { EmojiRecord } from '../emoji/dataset';
import { emojiRecents } from '../emoji/recents';
import { AttachButton } from './AttachButton';
import { AttachmentChips } from './AttachmentChips';
import { EmojiFoot } from './EmojiFoot';
import { Notices } from './Notices';
import { Suggestions } from './Suggestions';
import { TextBox } from './TextBox';
import { useEmojiPanel } from './use-emoji-panel';
import { submit, createWriting } from './writing';

type ComposerProps = {
  conversationId: string;
  /** Set to the text field, so that others can focus it. */
  field: RefObject<ComponentRef<typeof TextInput> | null>;
  /** Takes the text, which may be empty, and the files that go with it. */
  onSend: (body: string, drafts: DraftAttachment[]) => void;
  /** Whether files can go with a message. So far they can everywhere. */
  attachments?: boolean;
  allowCamera?: boolean;
  /** For a composer in a sheet: its emoji panel is low. */
  compactEmoji?: boolean;
};

/** Where a message is written, at the foot of its conversation. It makes room for the keyboard by itself. */
export const Composer = (props: ComposerProps) => <MessageComposer key={props.conversationId} {...props} />;

function MessageComposer({
  conversationId,
  field,
  onSend,
  attachments = true,
  allowCamera = true,
  compactEmoji = false,
}: ComposerProps) {
  const { c } = useTheme();
  const panel = useEmojiPanel(field);
  const [writing] = useState(() => createWriting(conversationId));
  const { text, suggestion } = useStore(writing);
  const drafts = useDrafts(conversationId);
  const isPicking = useIsPicking(conversationId);

  useEffect(() => void emojiRecents.load(), []);
  useEffect(() => {
    if (!attachments) return;
    tellLostFiles(conversationId);
    const restore = () => void restorePendingCamera(conversationId);
    restore();
    return onForeground(restore);
  }, [conversationId, attachments]);

  const accept = (record: EmojiRecord) => {
    writing.accept(record);
    field.current?.focus();
  };
  const backToField = () => {
    writing.placeCaret();
    panel.backToField();
  };
  useEscape(backToField, panel.isOpen);
  const send = () => {
    haptic.light();
    submit(conversationId, writing, onSend);
    leaveButton(field.current);
  };

  // What is written here is kept by itself, also where the conversation stands in a sheet.
  return (
    <FormContext value={null}>
      <View {...keepsFocus} style={[styles.composer, { backgroundColor: c.surface, borderTopColor: c.line }]}>
        <Notices conversationId={conversationId} attachments={attachments} />
        {attachments && (
          <AttachmentChips
            drafts={drafts}
            onRemove={(localId) => removeDraft(conversationId, localId)}
            onRetry={(localId) => retryDraft(conversationId, localId)}
          />
        )}
        {suggestion && <Suggestions suggestion={suggestion} onAccept={accept} />}
        <View style={styles.row}>
          {attachments && (
            <AttachButton conversationId={conversationId} allowCamera={allowCamera} clearAway={panel.clearAway} />
          )}
          <TextBox ref={field} writing={writing} panel={panel} onKeyboard={backToField} />
          <IconButton
            primary
            round
            icon="send"
            label="Wyślij"
            disabled={isPicking || !canSend(text, drafts)}
            onPress={send}
          />
        </View>
        <EmojiFoot compact={compactEmoji} writing={writing} panel={panel} />
      </View>
    </FormContext>
  );
}

const styles = StyleSheet.create({
  composer: { borderTopWidth: 1, paddingTop: space.sm, gap: space.sm },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: space.xs, paddingHorizontal: space.sm },
});
