import { useRouter } from 'expo-router';
import { isWaiting } from '#/api/read';
import { useUnreadMessages } from '#/messaging/conversations/queries';
import { useInboxCount } from '#/scheduling/proposals/queries';
import { Card, CountBadge, IconTile, ListRow } from '#/ui';
import { plural } from '#/ui/dates';
import { useFirstLoad } from '#/ui/first-load';

type AttentionItem = { kind: 'proposals' | 'messages'; count: number; title: string; subtitle: string };

/** What waits for the student besides lessons. */
function attentionItems({ proposals, messages }: { proposals: number; messages: number }): AttentionItem[] {
  const items: AttentionItem[] = [
    {
      kind: 'proposals',
      count: proposals,
      title: 'Propozycje terminów',
      subtitle: plural(proposals, 'czeka na Twoją decyzję', 'czekają na Twoją decyzję', 'czeka na Twoją decyzję'),
    },
    {
      kind: 'messages',
      count: messages,
      title: 'Wiadomości',
      subtitle: plural(messages, 'nieprzeczytana', 'nieprzeczytane', 'nieprzeczytanych'),
    },
  ];
  return items.filter(({ count }) => count > 0);
}

export function useAttention() {
  const proposals = useInboxCount();
  const messages = useUnreadMessages();
  // Their line stands below that of the proposals.
  const mayBePushed = useFirstLoad(isWaiting(proposals));
  return {
    isLoading: isWaiting(proposals) || isWaiting(messages),
    items: attentionItems({
      proposals: proposals.data?.pendingMyActionCount ?? 0,
      messages: mayBePushed ? 0 : (messages.data?.count ?? 0),
    }),
  };
}

type Props = { items: readonly AttentionItem[]; onOpenInbox: () => void };

/** Proposals and messages that wait, if any do. */
export function Attention({ items, onOpenInbox }: Props) {
  const router = useRouter();
  if (items.length === 0) return null;
  return (
    <Card kind="rows">
      {items.map(({ kind, count, title, subtitle }, index) => (
        <ListRow
          key={kind}
          left={<IconTile icon={kind === 'proposals' ? 'inbox' : 'message'} tone="info" />}
          title={title}
          subtitle={subtitle}
          right={<CountBadge count={count} size={22} />}
          chevron
          last={index === items.length - 1}
          onPress={() => (kind === 'proposals' ? onOpenInbox() : router.dismissTo('/messages'))}
        />
      ))}
    </Card>
  );
}
