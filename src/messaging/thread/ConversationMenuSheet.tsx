import { useState } from 'react';
import { View } from 'react-native';
import { messagingErrorMessage } from '#/api/refusals';
import { ActionRow, ErrorText, Sheet, useOpened } from '#/ui';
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

/** What can be done with a conversation as a whole. The reply to a press belongs to the opening in which it was made. */
export function ConversationMenuSheet(props: Props) {
  const { opening } = useOpened(null, props.open ? props.conversation.id : null);
  const actions = useMessagingActions();
  return <Menu key={opening} {...props} actions={actions} />;
}

type MenuProps = Props & { actions: ReturnType<typeof useMessagingActions> };

function Menu({ conversation, title, open, onClose, onMembers, actions: { archive, mute } }: MenuProps) {
  const { id: conversationId, archivedAt } = conversation;
  // The last choice shows at once.
  const muted = mute.isPending ? mute.variables.muted : (conversation.muted ?? false);
  const { run, last, errorWhile } = useSheetWrite(open);
  const [isRenaming, setRenaming] = useState(false);
  const manages = canManage(conversation);
  const isDone =
    last === 'mute' ? mute.variables?.muted === muted : archive.variables?.archived === Boolean(archivedAt);

  const toggleArchived = () =>
    run({
      key: 'archive',
      everyPress: true,
      send: () => archive.mutateAsync({ conversationId, archived: !archivedAt }),
      failed,
      lost: archivedAt ? 'Nie udało się przywrócić kanału.' : 'Nie udało się zarchiwizować kanału.',
      notice: () => ({ title: archivedAt ? 'Kanał przywrócony z archiwum.' : 'Kanał zarchiwizowany.' }),
      isSeen: true,
      done: onClose,
    });
  const toggleMuted = () =>
    run({
      key: 'mute',
      everyPress: true,
      send: () => mute.mutateAsync({ conversationId, muted: !muted }),
      failed,
      lost: muted ? 'Nie udało się włączyć powiadomień rozmowy.' : 'Nie udało się wyciszyć rozmowy.',
      notice: () => ({ title: muted ? 'Powiadomienia włączone.' : 'Rozmowa wyciszona.' }),
      isSeen: true,
    });

  return (
    <>
      <Sheet open={open && !isRenaming} onClose={onClose} title={title} subtitle="Opcje rozmowy">
        <View style={{ gap: 2 }}>
          {manages && (
            <>
              <ActionRow
                icon="users"
                label="Członkowie"
                meta={membersLabel(conversation) ?? undefined}
                onPress={() => {
                  onClose();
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
          <ErrorText live>{errorWhile(!isDone)}</ErrorText>
        </View>
      </Sheet>
      <RenameSheet
        conversation={conversation}
        title={title}
        open={open && isRenaming}
        onBack={() => setRenaming(false)}
        onClose={onClose}
      />
    </>
  );
}
