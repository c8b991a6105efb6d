import { useRouter } from 'expo-router';
import { useUnreadMessages } from '#/messaging/conversations/queries';
import { useInboxCount } from '#/scheduling/proposals/queries';
import { Card, CountBadge, IconTile, ListRow } from '#/ui';
import { attentionItems } from './attention';

/** Proposals and messages that wait, if any do. */
export function Attention({ onOpenInbox }: { onOpenInbox: () => void }) {
  const router = useRouter();
  const proposals = useInboxCount().data?.pendingMyActionCount ?? 0;
  const messages = useUnreadMessages().data?.count ?? 0;
  const items = attentionItems({ proposals, messages });
  if (items.length === 0) return null;
  return (
    <Card kind="rows">
      {items.map(({ kind, count, title, subtitle }, place) => (
        <ListRow
          key={kind}
          left={<IconTile icon={kind === 'proposals' ? 'inbox' : 'message'} tone="info" />}
          title={title}
          subtitle={subtitle}
          right={<CountBadge count={count} size={22} />}
          chevron
          last={place === items.length - 1}
          onPress={() => (kind === 'proposals' ? onOpenInbox() : router.dismissTo('/messages'))}
        />
      ))}
    </Card>
  );
}
