import type { ComponentProps } from 'react';
import { messagingErrorMessage } from '#/api/refusals';
import { useWriteRunner } from '#/api/write';
import { useMessagingActions } from '#/messaging/actions';
import { Composer } from '#/messaging/composer/Composer';
import { canManage, typeOf } from '#/messaging/conversations/rules';
import type { Conversation } from '#/messaging/conversations/types';
import { useOutboxActions } from '#/messaging/outbox/outbox';
import { Button, ErrorText } from '#/ui';
import { tellNotice } from '#/ui/notices';
import { AnnouncementsFooter } from './AnnouncementsFooter';
import { ReadOnlyFooter } from './ReadOnlyFooter';

type Props = {
  conversationId: string;
  /** Missing until it is known: then one may write already. */
  conversation?: Conversation;
  sessionId?: string | null;
  field: ComponentProps<typeof Composer>['field'];
  onSent: () => void;
};

/** The place to write, or the reason why there is none. */
export function ThreadFooter({ conversationId, conversation, sessionId = null, field, onSent }: Props) {
  const { send } = useOutboxActions();
  const { archive } = useMessagingActions();
  const { run, busy, error } = useWriteRunner();
  if (conversation && typeOf(conversation) === 'ANNOUNCEMENTS') return <AnnouncementsFooter />;
  if (conversation?.canPost !== false) {
    return (
      <Composer
        conversationId={conversationId}
        field={field}
        allowCamera={!sessionId}
        compactEmoji={Boolean(sessionId)}
        onSend={(body, attachments) => {
          send({ conversationId, body, attachments, sessionId });
          onSent();
        }}
      />
    );
  }
  if (!conversation.archivedAt) return <ReadOnlyFooter text="W tym kanale piszą tylko nadawcy." />;
  const bringBack = () =>
    run({
      send: () => archive.mutateAsync({ conversationId, archived: false }),
      failed: (failure) => messagingErrorMessage(failure, 'Nie udało się przywrócić kanału.'),
      done: () => tellNotice({ title: 'Kanał przywrócony z archiwum.' }),
    });
  return (
    <ReadOnlyFooter text="Kanał jest zarchiwizowany. Nowych wiadomości nie wyślesz.">
      {canManage(conversation) && (
        <Button
          block
          icon="archive"
          label="Przywróć z archiwum"
          loading={busy !== null}
          onPress={() => void bringBack()}
        />
      )}
      <ErrorText live>{error}</ErrorText>
    </ReadOnlyFooter>
  );
}
