/*
 * Lays out a message's pictures as pressable thumbnails. imageGrid works out the overall size and
 * the place of each tile, and the tiles are then positioned absolutely inside a box of that size.
 * A tile refers to its picture by index, and that index is also what onOpen receives. Where a tile
 * stands for further pictures, their number is laid over it.
 */
import { StyleSheet, View } from 'react-native';
import { AuthorizedImage } from '#/files/open/AuthorizedImage';
import { attachmentUrl } from '#/messaging/attachments/queries';
import { localPreviewOf } from '#/messaging/drafts/store';
import type { MessageAttachment } from '#/messaging/messages/types';
import { Pressable, Text } from '#/ui';
import { glyph, radius, roomPalette, useTheme } from '#/ui/theme';
import { imageGrid } from './grid';
import { MESSAGE_LONG_PRESS_MS } from './rules';

type Props = {
  conversationId: string;
  images: readonly MessageAttachment[];
  mine: boolean;
  onOpen: (index: number) => void;
  onLongPress?: () => void;
};

/**
 * A single picture gets no numbers. Index 3 of 6 with more = 2 reads 'Zdjęcie 4 z 6, i jeszcze 2'.
 */
const labelOf = (index: number, count: number, more?: number) =>
  count === 1 ? 'Zdjęcie' : `Zdjęcie ${index + 1} z ${count}${more ? `, i jeszcze ${more}` : ''}`;

export function ImageGrid({ conversationId, images, mine, onOpen, onLongPress }: Props) {
  const { c } = useTheme();
  const { width, height, tiles } = imageGrid(images);
  return (
    <View style={{ width, height }}>
      {tiles.map(({ index, x, y, more, ...size }) => {
        // Relies on imageGrid returning only indexes that exist in images.
        const { id, localUri } = images[index]!;
        // What is left of the tile in size styles both the pressable and the image, so they cover
        // the same area. A localUri on the attachment comes before the preview that the draft
        // store holds under its id.
        return (
          <Pressable
            key={id}
            role="button"
            aria-label={labelOf(index, images.length, more)}
            accessibilityHint="Otwiera podgląd zdjęcia"
            delayLongPress={MESSAGE_LONG_PRESS_MS}
            onLongPress={onLongPress}
            onPress={() => onOpen(index)}
            style={[styles.tile, size, { left: x, top: y, backgroundColor: mine ? c.limeTint : c.hover }]}
          >
            <AuthorizedImage
              url={attachmentUrl(conversationId, id, 'thumb')}
              localUri={localUri ?? localPreviewOf(id)}
              style={size}
            />
            {more && (
              <View style={[StyleSheet.absoluteFill, styles.more]}>
                <Text weight={700} tone="inherit" style={styles.count}>{`+${more}`}</Text>
              </View>
            )}
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { position: 'absolute', overflow: 'hidden', borderRadius: radius.tile },
  more: { alignItems: 'center', justifyContent: 'center', backgroundColor: roomPalette.dim },
  count: {
    color: roomPalette.text,
    fontSize: glyph.overlayCount,
    lineHeight: Math.round(1.25 * glyph.overlayCount),
  },
});
