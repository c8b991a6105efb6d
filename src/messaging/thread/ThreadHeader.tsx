/*
 * Draws the bar at the top of a conversation: the way back, a picture or channel mark, the title
 * with a line below it, and the options. It keeps no state; all follows from its props and from
 * whether the user is staff. Until the conversation is there, just the way back and the title
 * show.
 */
import { StyleSheet, View } from 'react-native';
import { useAuth } from '#/session/auth';
import { Icon, IconButton, Text } from '#/ui';
import { sentences } from '#/ui/text/sentences';
import { space, useTheme } from '#/ui/theme';
import { channelSubtitle, typeOf } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import { ChannelLead, NameAvatar } from '../list/leads';

type Props = { conversation?: Conversation; title: string; onBack: () => void; onMenu: () => void };

/** Who the conversation is with. */
export function ThreadHeader({ conversation, title, onBack, onMenu }: Props) {
  const { c } = useTheme();
  const isStaff = useAuth().user?.isStaff;
  // Undefined before loading. The channel mark therefore tests `type` first, as `undefined !==
  // 'DIRECT'` alone would be true.
  const type = conversation && typeOf(conversation);
  // Where there is no channel subtitle, the line names the other side's role: staff see a student,
  // others a teacher.
  const subtitle = conversation && (channelSubtitle(conversation) ?? (isStaff ? 'Kursant' : 'Nauczyciel'));
  // The texts are read out as one heading. The bell has no words of its own, so the label adds
  // that the conversation is muted.
  return (
    <View style={[styles.header, { borderBottomColor: c.line }]}>
      <IconButton ghost icon="chevronLeft" label="Wstecz" onPress={onBack} />
      {type === 'DIRECT' && <NameAvatar name={title} size={40} />}
      {type && type !== 'DIRECT' && <ChannelLead size={40} muted={type === 'ANNOUNCEMENTS'} />}
      <View
        accessible
        role="heading"
        aria-level={1}
        aria-label={sentences(title || 'Rozmowa', subtitle, conversation?.muted && 'Wyciszona')}
        style={styles.texts}
      >
        <Text variant="title" tone="hi" numberOfLines={1}>
          {title}
        </Text>
        <View style={styles.row}>
          {conversation?.muted && <Icon name="bellOff" size={12} strokeWidth={2} color={c.muted} />}
          <Text variant="caption" tone="muted" numberOfLines={1} style={styles.subtitle}>
            {subtitle}
          </Text>
        </View>
      </View>
      {conversation && <IconButton ghost icon="more" label="Opcje rozmowy" onPress={onMenu} />}
    </View>
  );
}

/**
 * `minWidth: 0` lets a long title be cut off instead of pushing the options button out of the bar.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    minHeight: 60,
    paddingVertical: 6,
    paddingHorizontal: space.xs,
    borderBottomWidth: 1,
  },
  texts: { flex: 1, minWidth: 0, paddingLeft: space.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  subtitle: { flexShrink: 1 },
});
