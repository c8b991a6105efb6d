import { StyleSheet, View } from 'react-native';
import { isEmojiOnly } from '#/messaging/emoji/emoji-only';
import { isLocalMessage, TEMP_PREFIX, type OutgoingMessage } from '#/messaging/outbox/outgoing';
import { Pressable } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import type { ThreadRow } from '../rows';
import { Day, Origin, Sender } from './Above';
import { Content } from './Content';
import { Failed } from './Failed';
import { Meta } from './Meta';
import { spokenMessage } from './spoken';

export const LONG_PRESS_MS = 350;

type MessageBubbleProps = {
  row: ThreadRow;
  senderName?: string;
  /** Somebody was just led to it. */
  highlighted: boolean;
  /** The last of one's own messages that the other person has read. */
  seen: boolean;
  /** A message that is still on its way. */
  outgoing?: OutgoingMessage;
  /** Opens what can be done with the message; missing where there is nothing. */
  onActions?: () => void;
  onReads?: () => void;
  /** Opens the channel that the message came through. */
  onChannel?: () => void;
  /** Called once the unsent message has gone, for good or back into the field. */
  onTakenOut: (isInField: boolean) => void;
  /** Opens its pictures, at this one. */
  onPicture: (index: number) => void;
};

const ACTIONS = { name: 'longpress', label: 'Akcje wiadomości' };

/** One message with all that belongs above and under it. */
export function MessageBubble({ row, senderName, highlighted, seen, outgoing, ...press }: MessageBubbleProps) {
  const { c } = useTheme();
  const { message, mine, dayStart, groupStart, senderHeader } = row;
  const { onActions, onReads, onChannel, onTakenOut, onPicture } = press;
  const { id, body, attachments = [], sentAt } = message;
  const isFailed = outgoing?.status === 'failed';
  const isLarge = attachments.length === 0 && isEmojiOnly(body);
  const spoken = {
    accessible: true,
    role: 'group' as const,
    'aria-label': spokenMessage(message, mine, senderName),
    ...(onActions && { accessibilityActions: [ACTIONS], onAccessibilityAction: onActions }),
  };
  // The files of a message are controls of their own, so the sentence stands beside them: on the text or the line below.
  const isWhole = attachments.length === 0;
  const hasText = body.trim() !== '';
  const below = isWhole || hasText ? undefined : spoken;

  return (
    <View style={styles.message}>
      {dayStart && <Day at={sentAt} />}
      {senderHeader && <Sender name={senderName ?? message.senderName} role={message.senderRole} />}
      <View
        style={[
          styles.column,
          mine ? styles.right : styles.left,
          groupStart && !senderHeader && { marginTop: space.sm },
        ]}
      >
        {message.viaConversationId && message.viaTitle && <Origin title={message.viaTitle} onPress={onChannel} />}
        <Pressable
          {...(isWhole ? spoken : { accessible: false })}
          accessibilityHint={isWhole && onActions ? 'Przytrzymaj, aby zobaczyć akcje wiadomości' : undefined}
          delayLongPress={LONG_PRESS_MS}
          onLongPress={onActions}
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
            onPicture={onPicture}
            spoken={isWhole ? undefined : spoken}
          />
        </Pressable>
        {isFailed ? (
          <Failed outgoing={outgoing} spoken={below} onTakenOut={onTakenOut} />
        ) : (
          <Meta message={message} mine={mine} seen={seen} outgoing={outgoing} onReads={onReads} spoken={below} />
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
