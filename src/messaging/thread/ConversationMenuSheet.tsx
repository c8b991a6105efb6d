import { useState } from 'react';
import { View } from 'react-native';
import { ActionRow, Button, ErrorText, Input, Labeled, Sheet } from '../../ui';
import { useSheetWrite } from '../../ui/sheet-write';
import { useMessagingActions } from '../actions';
import { TITLE_MAX, titleLength } from '../channels/creator/draft';
import { canManage, membersLabel } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import { messagingErrorMessage } from '../errors';

type Props = {
  conversation: Conversation;
  title: string;
  open: boolean;
  onClose: () => void;
  onMembers: () => void;
};

/** What can be done with a conversation as a whole. */
export function ConversationMenuSheet({ conversation, title, open, onClose, onMembers }: Props) {
  const { id: conversationId, muted = false, archivedAt } = conversation;
  const { rename, archive, mute } = useMessagingActions();
  const { run, busy, error, clearError } = useSheetWrite(open);
  /** The name as it is typed; null while the options show. */
  const [name, setName] = useState<string | null>(null);
  const manages = canManage(conversation);
  const length = titleLength(name ?? '');
  const isRefused = length === 0 || length > TITLE_MAX;

  const edit = (next: string | null) => {
    setName(next);
    clearError();
  };
  const close = () => {
    edit(null);
    mute.reset();
    onClose();
  };
  const save = () => {
    if (isRefused || name === null) return;
    void run({
      send: () => rename.mutateAsync({ conversationId, title: name.trim() }),
      failed: (failure) => messagingErrorMessage(failure, 'Nie udało się zmienić nazwy.'),
      done: close,
    });
  };
  const toggleArchived = () =>
    run({
      send: () => archive.mutateAsync({ conversationId, archived: !archivedAt }),
      failed: (failure) => messagingErrorMessage(failure, 'Nie udało się zapisać zmiany.'),
      done: close,
    });

  return (
    <>
      <Sheet open={open && name === null} onClose={close} title={title} subtitle="Opcje rozmowy">
        <View style={{ gap: 2 }}>
          {manages && (
            <>
              <ActionRow
                icon="users"
                label="Członkowie"
                meta={membersLabel(conversation) ?? undefined}
                onPress={() => {
                  close();
                  onMembers();
                }}
              />
              <ActionRow icon="pencil" label="Zmień nazwę" onPress={() => edit(conversation.title ?? '')} />
            </>
          )}
          <ActionRow
            icon={muted ? 'bell' : 'bellOff'}
            label={muted ? 'Włącz powiadomienia' : 'Wycisz'}
            meta={
              muted
                ? 'Powiadomienia z tej rozmowy są wyłączone.'
                : 'Bez powiadomień push. Wiadomości dalej zobaczysz na liście.'
            }
            onPress={() => mute.mutate({ conversationId, muted: !muted })}
          />
          {manages && (
            <ActionRow
              icon="archive"
              label={archivedAt ? 'Przywróć z archiwum' : 'Archiwizuj'}
              meta={
                archivedAt ? 'Nadawcy znów będą mogli pisać.' : 'Nikt nie wyśle nowych wiadomości. Historia zostaje.'
              }
              disabled={busy !== null}
              onPress={() => void toggleArchived()}
            />
          )}
          <ErrorText live>
            {error ?? (mute.error && messagingErrorMessage(mute.error, 'Nie udało się zapisać zmiany.'))}
          </ErrorText>
        </View>
      </Sheet>
      <Sheet
        open={open && name !== null}
        onClose={close}
        wide="dialog"
        title="Zmień nazwę"
        subtitle={title}
        footer={
          <>
            <Button label="Anuluj" onPress={() => edit(null)} />
            <Button variant="primary" label="Zapisz" disabled={isRefused} loading={busy !== null} onPress={save} />
          </>
        }
      >
        <Labeled label="Nazwa">
          <Input
            aria-label="Nazwa kanału"
            autoFocus
            maxLength={2 * TITLE_MAX}
            returnKeyType="done"
            value={name ?? ''}
            onChangeText={setName}
            onSubmitEditing={save}
          />
        </Labeled>
        <ErrorText live>{error}</ErrorText>
      </Sheet>
    </>
  );
}
