import { StyleSheet, View } from 'react-native';
import { canPinMessage, senderName } from '#/messaging/conversations/rules';
import type { Conversation } from '#/messaging/conversations/types';
import { isEmojiOnly } from '#/messaging/emoji/emoji-only';
import { isLocalMessage, TEMP_PREFIX, type OutgoingMessage } from '#/messaging/outbox/outgoing';
import { isFromKeyboard, isNoStop } from '#/platform/focus/focus';
import { haptic } from '#/platform/touch/haptics';
import { Pressable } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import { canReportMessage } from '../actions/reporting';
import type { Opened } from '../ThreadSheets';
import type { ThreadRow } from '../use-thread';
import { Day, Origin, Sender } from './Above';
import { Failed, Meta } from './Below';
import { Content } from './Content';
import { MESSAGE_LONG_PRESS_MS, spokenMessage } from './rules';

type MessageBubbleProps = {
  row: ThreadRow;
  conversation?: Conversation;
  myId?: string;
  /** Somebody was just led to it. */
  highlighted: boolean;
  /** The last of one's own messages that the other person has read. */
  seen: boolean;
  /** A message that is still on its way. */
  outgoing?: OutgoingMessage;
  // These stay the same functions, or every message would be drawn anew with each that comes.
  onOpen: (opened: Opened) => void;
  onOpenConversation?: (conversationId: string) => void;
  /** Called once an unsent message was deleted, or put back into the field. */
  onTakenOut: (isInField: boolean) => void;
};

const ACTIONS = { name: 'longpress', label: 'Akcje wiadomości' };

/** One message with all that belongs above and below it, and what this person can do with it. */
export function MessageBubble({
  row,
  conversation,
  myId,
  highlighted,
  seen,
  outgoing,
  onOpen,
  onOpenConversation,
  onTakenOut,
}: MessageBubbleProps) {
  const { c } = useTheme();
  const { message, mine, dayStart, groupStart, senderHeader } = row;
  const { id, body, attachments = [], sentAt, viaConversationId: channelId, viaTitle, readCount } = message;
  const name = senderName(conversation, message);

  const hasReads = mine && readCount != null;
  const openChannel = channelId && onOpenConversation ? () => onOpenConversation(channelId) : undefined;
  const hasActions =
    conversation &&
    (canPinMessage(conversation, message, myId) || hasReads || openChannel || canReportMessage(message, myId));
  const showActions = () => {
    haptic.medium();
    onOpen({ kind: 'actions', message });
  };
  const onActions = hasActions ? showActions : undefined;

  const isFailed = outgoing?.status === 'failed';
  const isLarge = attachments.length === 0 && isEmojiOnly(body);
  const spoken = {
    accessible: true,
    role: 'group' as const,
    'aria-label': spokenMessage(message, mine, name),
    ...(onActions && { accessibilityActions: [ACTIONS], onAccessibilityAction: onActions }),
  };
  // Files are controls of their own. So with files, the text or the line below carries what a screen reader says.
  const isWhole = attachments.length === 0;
  const hasText = body.trim() !== '';
  // That line lies outside of what is pressed.
  const openByKey = onActions && { onKeyDown: ({ key }: { key: string }) => key === 'Enter' && onActions() };
  const below = isWhole || hasText ? undefined : { ...spoken, ...openByKey };

  return (
    <View style={styles.message}>
      {dayStart && <Day at={sentAt} />}
      {senderHeader && <Sender name={name} role={message.senderRole} />}
      <View
        style={[
          styles.column,
          mine ? styles.right : styles.left,
          groupStart && !senderHeader && { marginTop: space.sm },
        ]}
      >
        {channelId && viaTitle && <Origin title={viaTitle} onPress={openChannel} />}
        <Pressable
          {...(isWhole ? spoken : { accessible: false, ...isNoStop })}
          accessibilityHint={isWhole && onActions ? 'Przytrzymaj, aby zobaczyć akcje wiadomości' : undefined}
          delayLongPress={MESSAGE_LONG_PRESS_MS}
          onLongPress={onActions}
          onPress={onActions && ((event) => isFromKeyboard(event) && onActions())}
          style={() => [styles.ring, { borderColor: highlighted ? c.lesBd : 'transparent' }]}
        >
          <Content
            message={message}
            mine={mine}
            isLarge={isLarge}
            isFailed={isFailed}
            isLocal={isLocalMessage(message)}
            isFaint={id.startsWith(TEMP_PREFIX)}
            onActions={onActions}
            onPicture={(index) => onOpen({ kind: 'pictures', message, index })}
            spoken={isWhole ? undefined : spoken}
          />
        </Pressable>
        {isFailed ? (
          <Failed outgoing={outgoing} spoken={below} onTakenOut={onTakenOut} />
        ) : (
          <Meta
            message={message}
            mine={mine}
            seen={seen}
            outgoing={outgoing}
            onReads={hasReads ? () => onOpen({ kind: 'reads', messageId: id }) : undefined}
            spoken={below}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  message: { paddingBottom: 2 },
  column: { maxWidth: '82%', marginTop: 2 },
  right: { alignSelf: 'flex-end', alignItems: 'flex-end' },
  left: { alignSelf: 'flex-start', alignItems: 'flex-start' },
  // Its width takes no room: the margin gives it back.
  ring: { maxWidth: 620, margin: -2, borderWidth: 2, borderRadius: radius.card },
});
