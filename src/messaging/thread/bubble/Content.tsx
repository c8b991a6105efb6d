import { StyleSheet, View, type AccessibilityProps, type TextStyle } from 'react-native';
import { groupAttachments } from '#/messaging/attachments/rules';
import type { Message, MessageAttachment } from '#/messaging/messages/types';
import { Text } from '#/ui';
import { glyph, radius, useTheme } from '#/ui/theme';
import { FileCard } from './FileCard';
import { ImageGrid } from './ImageGrid';

type Props = {
  message: Message;
  mine: boolean;
  /** Nothing but a few emoji. */
  isLarge: boolean;
  isFailed: boolean;
  isLocal: boolean;
  isFaint: boolean;
  onActions?: () => void;
  onPicture: (index: number) => void;
  /** What a screen reader says of the message, where it reads it from the text. */
  spoken?: AccessibilityProps;
};

/** What a message says: its text and its files, or its large emoji. */
export function Content({ message, mine, isLarge, isFailed, isLocal, isFaint, onActions, onPicture, spoken }: Props) {
  const { c } = useTheme();
  const { conversationId, body, attachments = [] } = message;
  const faint = isFaint && { opacity: 0.6 };
  if (isLarge) return <Text style={[styles.large, faint]}>{body}</Text>;
  const hasText = body.trim() !== '';
  return (
    <View
      style={[
        styles.bubble,
        mine ? { backgroundColor: c.lime, borderColor: c.lime } : { backgroundColor: c.fill, borderColor: c.line },
        mine ? { borderBottomRightRadius: radius.bubbleTail } : { borderBottomLeftRadius: radius.bubbleTail },
        isFailed && { borderColor: c.dangerBd },
        hasText ? styles.text : styles.files,
        faint,
      ]}
    >
      {hasText && (
        // Where writing is no longer possible, the text of a refused message can at least be copied.
        <Text
          {...spoken}
          selectable={isFailed}
          tone={mine ? 'inherit' : 'text'}
          style={[styles.words, mine && { color: c.limeInk }]}
        >
          {body}
        </Text>
      )}
      {attachments.length > 0 && (
        <MessageAttachments
          conversationId={conversationId}
          attachments={attachments}
          mine={mine}
          local={isLocal}
          onPicture={onPicture}
          onLongPress={onActions}
        />
      )}
    </View>
  );
}

type MessageAttachmentsProps = {
  conversationId: string;
  attachments: readonly MessageAttachment[];
  mine: boolean;
  /** The message is still on its way. */
  local: boolean;
  onPicture: (index: number) => void;
  onLongPress?: () => void;
};

/** The pictures of a message beside each other, its other files below. */
function MessageAttachments({
  conversationId,
  attachments,
  mine,
  local,
  onPicture,
  onLongPress,
}: MessageAttachmentsProps) {
  const { images, cards } = groupAttachments(attachments);
  return (
    <View style={{ gap: 6 }}>
      {images.length > 0 && (
        <ImageGrid
          conversationId={conversationId}
          images={images}
          mine={mine}
          onOpen={onPicture}
          onLongPress={onLongPress}
        />
      )}
      {cards.map((file) => (
        <FileCard
          key={file.id}
          conversationId={conversationId}
          file={file}
          mine={mine}
          local={local}
          onLongPress={onLongPress}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  large: { paddingHorizontal: 4, fontSize: glyph.emojiMessage, lineHeight: Math.round(1.2 * glyph.emojiMessage) },
  bubble: { gap: 6, borderWidth: 1, borderRadius: radius.bubble },
  text: { paddingVertical: 7, paddingHorizontal: 11 },
  files: { padding: 3 },
  // Without this, a browser's bubble is as wide as its longest word, such as a link.
  words: { overflowWrap: 'anywhere' } as TextStyle,
});
