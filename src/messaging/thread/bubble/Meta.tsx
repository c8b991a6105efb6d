/*
 * Draws the line with a message's time, pin and read state. An outgoing message shows its upload
 * progress in place of the time. For one's own messages the count of readers is preferred, and
 * seen is the fallback. Where a count, recipients and onReads are all present, a button leads to
 * the list of readers.
 */
import { StyleSheet, View, type AccessibilityProps } from 'react-native';
import type { Message } from '#/messaging/messages/types';
import { outgoingProgress, type OutgoingMessage } from '#/messaging/outbox/outgoing';
import { Icon, Pressable, Text } from '#/ui';
import { fmtTime } from '#/ui/dates';
import { useTheme } from '#/ui/theme';
import { readCountOf } from './spoken';

type Props = {
  message: Message;
  mine: boolean;
  seen: boolean;
  outgoing?: OutgoingMessage;
  onReads?: () => void;
  /** How the message is read out, where it has no text to say it. */
  spoken?: AccessibilityProps;
};

/** When a message was sent, and who has read it. */
export function Meta({ message, mine, seen, outgoing, onReads, spoken }: Props) {
  const { c } = useTheme();
  const { sentAt, pinnedAt, sessionId, recipientCount } = message;
  // Null stands for no progress; 0 is valid and shows as 'Wysyłanie · 0 %'.
  const progress = outgoing ? outgoingProgress(outgoing) : null;
  const reads = mine ? readCountOf(message) : null;
  const read = reads ?? (seen ? 'Przeczytane' : null);
  const time = progress === null ? fmtTime(sentAt) : `Wysyłanie · ${Math.round(100 * progress)} %`;
  // The dot before the read state belongs to the time's text. With a sessionId and a read state,
  // the time is followed by ' · z lekcji ·', then the icon and the read text.
  return (
    <View style={styles.line}>
      {pinnedAt && <Icon name="pin" size={11} strokeWidth={2} color={c.muted3} />}
      <Text {...spoken} variant="label" weight={400} tone="muted3">
        {time + (sessionId ? ' · z lekcji' : '') + (read ? ' ·' : '')}
      </Text>
      {read && (
        <>
          <Icon name="checks" size={13} strokeWidth={2} color={c.muted3} />
          <Text variant="label" weight={400} tone="muted3">
            {read}
          </Text>
        </>
      )}
      {reads && onReads && (recipientCount ?? 0) > 0 && (
        <Pressable
          role="button"
          aria-label="Kto przeczytał"
          hitSlop={{ top: 14, bottom: 14, left: 8, right: 12 }}
          onPress={onReads}
        >
          <Text variant="label" tone="info">
            · Kto?
          </Text>
        </Pressable>
      )}
    </View>
  );
}

/**
 * Wrapping lets the read state move to a second row when the line is too narrow.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 4, paddingTop: 2 },
});
