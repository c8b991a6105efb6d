/*
 * Splits a message's attachments into pictures and other files, and draws the pictures as one grid
 * with a card for each file under it. Both get the same long-press handler, so holding any of them
 * has the same effect.
 */
import { View } from 'react-native';
import { groupAttachments } from '#/files/attachments';
import type { MessageAttachment } from '#/messaging/messages/types';
import { FileCard } from './FileCard';
import { ImageGrid } from './ImageGrid';

type Props = {
  conversationId: string;
  attachments: readonly MessageAttachment[];
  mine: boolean;
  /** The message is still on its way. */
  local: boolean;
  /**
   * The index counts within the grouped pictures, not within all attachments.
   */
  onPicture: (index: number) => void;
  onLongPress?: () => void;
};

/** The pictures of a message beside each other, its other files below. */
export function MessageAttachments({ conversationId, attachments, mine, local, onPicture, onLongPress }: Props) {
  const { images, cards } = groupAttachments(attachments);
  // Without pictures the grid is left out, so no gap stands above the first card.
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
