import { useState } from 'react';
import { View } from 'react-native';
import { messagingErrorMessage } from '#/api/refusals';
import { ActionRow, ErrorText, Sheet } from '#/ui';
import { useSheetWrite } from '#/ui/sheet-write';
import { useMessagingActions } from '../actions';
import { canManage, membersLabel } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import { RenameSheet } from './RenameSheet';

type Props = {
  conversation: Conversation;
  title: string;
  open: boolean;
  onClose: () => void;
  onMembers: () => void;
};

const failed = (failure: unknown, lost: string, isHere: boolean) =>
  messagingErrorMessage(failure, isHere ? 'Nie udało się zapisać zmiany.' : lost);

/** What can be done with a conversation as a whole. */
export function ConversationMenuSheet({ conversation, title, open, onClose, onMembers }: Props) {
  const { id: conversationId, archivedAt } = conversation;
  const { archive, mute } = useMessagingActions();
  // The last choice shows at once.
  const muted = mute.isPending ? mute.variables.muted : (conversation.muted ?? false);
  const { run, last, errorWhile, clearError } = useSheetWrite(open);
  const [isRenaming, setRenaming] = useState(false);
  const manages = canManage(conversation);
  const offered = [archivedAt ? 'restore' : 'archive', muted ? 'unmute' : 'mute'];

  const close = () => {
    setRenaming(false);
    clearError();
    onClose();
  };
  const toggleArchived = () =>
    run({
      key: archivedAt ? 'restore' : 'archive',
      everyPress: true,
      send: () => archive.mutateAsync({ conversationId, archived: !archivedAt }),
      failed,
      lost: archivedAt ? 'Nie udało się przywrócić kanału.' : 'Nie udało się zarchiwizować kanału.',
      notice: () => ({ title: archivedAt ? 'Kanał przywrócony z archiwum.' : 'Kanał zarchiwizowany.' }),
      isSeen: true,
      done: close,
    });
  const toggleMuted = () =>
    run({
      key: muted ? 'unmute' : 'mute',
      everyPress: true,
      send: () => mute.mutateAsync({ conversationId, muted: !muted }),
      failed,
      lost: muted ? 'Nie udało się włączyć powiadomień rozmowy.' : 'Nie udało się wyciszyć rozmowy.',
      notice: () => ({ title: muted ? 'Powiadomienia włączone.' : 'Rozmowa wyciszona.' }),
      isSeen: true,
    });

  return (
    <>
      <Sheet open={open && !isRenaming} onClose={close} title={title} subtitle="Opcje rozmowy">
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
              <ActionRow icon="pencil" label="Zmień nazwę" onPress={() => setRenaming(true)} />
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
            onPress={() => void toggleMuted()}
          />
          {manages && (
            <ActionRow
              icon="archive"
              label={archivedAt ? 'Przywróć z archiwum' : 'Archiwizuj'}
              meta={
                archivedAt ? 'Nadawcy znów będą mogli pisać.' : 'Nikt nie wyśle nowych wiadomości. Historia zostaje.'
              }
              disabled={archive.isPending}
              onPress={() => void toggleArchived()}
            />
          )}
          <ErrorText live>{errorWhile(last !== null && offered.includes(last))}</ErrorText>
        </View>
      </Sheet>
      <RenameSheet
        conversation={conversation}
        title={title}
        open={open && isRenaming}
        onBack={() => setRenaming(false)}
        onClose={close}
      />
    </>
  );
}
