import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { useUnreadMessages } from '../../messaging/conversations/queries';
import { useInboxCount } from '../../scheduling/proposals/queries';
import { Card, IconTile, ListRow, Text } from '../../ui';
import { badgeLabel } from '../../ui/page/nav-badge';
import { useTheme } from '../../ui/theme';
import { attentionItems } from './attention';

/** Proposals and messages that wait, if any do. */
export function Attention({ onOpenInbox }: { onOpenInbox: () => void }) {
  const router = useRouter();
  const { c } = useTheme();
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
          right={
            <View style={[styles.count, { backgroundColor: c.lime }]}>
              <Text variant="micro" weight={700} tone="inherit" style={{ color: c.limeInk }}>
                {badgeLabel(count)}
              </Text>
            </View>
          }
          chevron
          last={place === items.length - 1}
          onPress={() => (kind === 'proposals' ? onOpenInbox() : router.navigate('/messages'))}
        />
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  count: {
    minWidth: 22,
    minHeight: 22,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 11,
  },
});
