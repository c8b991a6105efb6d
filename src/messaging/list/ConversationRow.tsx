import { StyleSheet, View } from 'react-native';
import { CountBadge, Icon, Pressable, Text, WithEnd } from '#/ui';
import { plural } from '#/ui/dates';
import { height, radius, space, useTheme } from '#/ui/theme';
import { isChannel, previewLine, recipientCount, typeOf } from '../conversations/rules';
import { listWhen } from '../conversations/texts';
import { ChannelLead, NameAvatar } from './leads';
import type { ListEntry } from './rules';

type Props = {
  entry: ListEntry;
  myId?: string;
  /** Staff see how many a channel reaches. */
  isStaff: boolean;
  now: Date;
  first: boolean;
  last: boolean;
  onOpen: (conversationId: string) => void;
};

export function ConversationRow({ entry: { conversation, title }, myId, isStaff, now, first, last, onOpen }: Props) {
  const { c } = useTheme();
  const { id, unreadCount, muted, lastMessageAt } = conversation;
  const type = typeOf(conversation);
  const isUnread = unreadCount > 0;
  const preview = previewLine(conversation, myId);
  const when = listWhen(lastMessageAt, now);
  const members = isStaff && isChannel(conversation) ? recipientCount(conversation) : null;
  return (
    <Pressable
      role="button"
      aria-label={[
        title,
        isUnread && plural(unreadCount, 'nieprzeczytana', 'nieprzeczytane', 'nieprzeczytanych'),
        preview,
        when,
        muted && 'wyciszona',
      ]
        .filter(Boolean)
        .join(', ')}
      onPress={() => onOpen(id)}
      style={({ pressed }) => [
        styles.row,
        { backgroundColor: c.surface, borderColor: c.line },
        first && styles.first,
        last && styles.last,
        pressed && { backgroundColor: c.hover },
      ]}
    >
      {type === 'DIRECT' ? <NameAvatar name={title} /> : <ChannelLead muted={type === 'ANNOUNCEMENTS'} />}
      <WithEnd
        textWidth={120}
        style={styles.texts}
        renderEnd={(isBelow) => (
          <View style={isBelow ? styles.below : styles.end}>
            <View style={styles.when}>
              {muted && <Icon name="bellOff" size={12} strokeWidth={2} color={c.muted} />}
              <Text variant="label" weight={400} tone="muted3">
                {when}
              </Text>
            </View>
            {isUnread ? <CountBadge count={unreadCount} /> : members !== null && <MemberCountChip count={members} />}
          </View>
        )}
      >
        <Text variant="row" weight={isUnread ? 700 : 600} tone={isUnread ? 'hi' : 'text'} numberOfLines={1}>
          {title}
        </Text>
        <Text variant="caption" tone={isUnread ? 'text' : 'muted'} numberOfLines={1}>
          {preview}
        </Text>
      </WithEnd>
    </Pressable>
  );
}

function MemberCountChip({ count }: { count: number }) {
  const { c } = useTheme();
  return (
    <View style={[styles.members, { backgroundColor: c.chipBg }]}>
      <Icon name="users" size={10} strokeWidth={2.4} color={c.chipFg} />
      <Text variant="micro" tone="inherit" style={{ color: c.chipFg }}>
        {count}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: height.row + space.lg,
    paddingVertical: 10,
    paddingHorizontal: space.md,
    borderWidth: 1,
    borderTopWidth: 0,
    // The next row would cover a ring around this one.
    outlineOffset: -2,
  },
  first: { borderTopWidth: 1, borderTopLeftRadius: radius.card, borderTopRightRadius: radius.card },
  last: { borderBottomLeftRadius: radius.card, borderBottomRightRadius: radius.card },
  texts: { flex: 1, minWidth: 0 },
  end: { alignItems: 'flex-end', gap: 4 },
  below: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  when: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  members: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    minHeight: 18,
    paddingHorizontal: 6,
    borderRadius: radius.badge,
  },
});
