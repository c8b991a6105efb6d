import { messagingErrorMessage } from '#/api/refusals';
import { Button, ErrorText, Input, Labeled, Sheet, useOpened } from '#/ui';
import { useDraft } from '#/ui/draft';
import { useSheetWrite } from '#/ui/sheet-write';
import { useMessagingActions } from '../actions';
import { TITLE_MAX, titleLength } from '../channels/creator/draft';
import type { Conversation } from '../conversations/types';

type Props = {
  conversation: Conversation;
  title: string;
  open: boolean;
  onBack: () => void;
  onClose: () => void;
};

/** Each opening begins with the present name. */
export function RenameSheet(props: Props) {
  const { opening } = useOpened(null, props.open ? props.conversation.id : null);
  return <RenameForm key={opening} {...props} />;
}

function RenameForm({ conversation, title, open, onBack, onClose }: Props) {
  const { rename } = useMessagingActions();
  const write = useSheetWrite(open);
  const { run, busy, errorWhile } = write;
  const [name, setName] = useDraft(`rename/${conversation.id}`, conversation.title ?? '', write);
  const isNew = name.trim() !== conversation.title;
  const length = titleLength(name);
  const isRefused = length === 0 || length > TITLE_MAX;
  const save = () => {
    if (isRefused) return;
    void run({
      send: () => rename.mutateAsync({ conversationId: conversation.id, title: name.trim() }),
      lost: 'Nie udało się zmienić nazwy.',
      failed: messagingErrorMessage,
      notice: () => ({ title: 'Nazwa zmieniona.' }),
      isSeen: true,
      done: onClose,
    });
  };
  return (
    <Sheet
      open={open}
      onClose={onClose}
      wide="dialog"
      title="Zmień nazwę"
      subtitle={title}
      footer={
        <>
          <Button label="Anuluj" onPress={onBack} />
          <Button variant="primary" label="Zapisz" disabled={isRefused} loading={busy !== null} onPress={save} />
        </>
      }
    >
      <Labeled label="Nazwa">
        <Input
          aria-label="Nazwa kanału"
          autoFocus
          isKept={!isNew}
          maxLength={2 * TITLE_MAX}
          returnKeyType="done"
          value={name}
          onChangeText={setName}
          onSubmitEditing={save}
        />
      </Labeled>
      <ErrorText live>{errorWhile(isNew)}</ErrorText>
    </Sheet>
  );
}
