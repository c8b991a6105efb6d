import { useEffect, useEffectEvent, useRef, useState, type ComponentRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ModalWindow } from '#/platform/window/ModalWindow';
import { Rise, Text, useModalInsets } from '#/ui';
import { TopLayer } from '#/ui/sheet/TopLayer';
import { roomPalette, space, useWindowClass } from '#/ui/theme';
import type { MessageAttachment } from '../messages/types';
import { ShareImage } from './ShareImage';
import { ToolButton } from './ToolButton';
import { ZoomableImage, type ZoomableImageRef } from './ZoomableImage';

type Props = {
  conversationId: string;
  /** All pictures of the message; never empty. */
  images: readonly MessageAttachment[];
  initialIndex: number;
  /** The message is still on its way: there is nothing to download. */
  local: boolean;
  onClose: () => void;
};

/** The pictures of one message in the whole window, to page through and to zoom into. */
export function ImageViewer({ conversationId, images, initialIndex, local, onClose }: Props) {
  const { width, height } = useWindowClass();
  const insets = useModalInsets();
  const pages = useRef<ComponentRef<typeof ScrollView>>(null);
  const page = useRef<ZoomableImageRef>(null);
  const [index, setIndex] = useState(initialIndex);
  const [isZoomed, setZoomed] = useState(false);
  const sides = { paddingLeft: insets.left + space.md, paddingRight: insets.right + space.md };
  const count = images.length;
  const image = images[index] ?? images[0]!;
  const place = count > 1 ? `${index + 1} z ${count}` : '';

  const turnTo = (next: number) => {
    // The page that one leaves zooms out without reporting it. That would cut an animated scroll short, so there is
    // none.
    setZoomed(false);
    pages.current?.scrollTo({ x: next * width, animated: !isZoomed });
  };
  const showPage = (size: number) => pages.current?.scrollTo({ x: index * size, animated: false });
  // When the phone is turned, the same picture stays in view.
  const keepPlace = useEffectEvent(showPage);
  useEffect(() => keepPlace(width), [width]);

  return (
    <ModalWindow open label="Podgląd zdjęcia" onLeft={onClose} onRequestClose={onClose}>
      <Rise duration={200} distance={0} style={styles.window}>
        <ScrollView
          ref={pages}
          horizontal
          pagingEnabled
          scrollEnabled={!isZoomed && count > 1}
          showsHorizontalScrollIndicator={false}
          // Browsers ignore this first offset: `onContentSizeChange` scrolls there instead.
          contentOffset={{ x: initialIndex * width, y: 0 }}
          onContentSizeChange={() => showPage(width)}
          scrollEventThrottle={32}
          onScroll={({ nativeEvent }) => {
            const next = Math.round(nativeEvent.contentOffset.x / width);
            setIndex(Math.min(count - 1, Math.max(0, next)));
          }}
        >
          {images.map((one, at) => (
            <ZoomableImage
              key={one.id}
              ref={at === index ? page : undefined}
              conversationId={conversationId}
              image={one}
              label={`Zdjęcie ${at + 1} z ${count}, ${one.fileName}`}
              width={width}
              height={height}
              active={at === index}
              onZoomChange={setZoomed}
            />
          ))}
        </ScrollView>
        <View style={[styles.bar, styles.head, sides, { paddingTop: insets.top + space.sm }]}>
          <View
            accessible
            aria-live="polite"
            aria-label={['Zdjęcie', place].filter(Boolean).join(' ')}
            style={styles.texts}
          >
            {place && (
              <Text variant="row" weight={600} tone="inherit" style={styles.text}>
                {place}
              </Text>
            )}
            <Text variant="caption" tone="inherit" numberOfLines={1} style={styles.muted}>
              {image.fileName}
            </Text>
          </View>
          <ToolButton
            quickTaps="zoom"
            icon={isZoomed ? 'minus' : 'plus'}
            label={isZoomed ? 'Pomniejsz' : 'Powiększ'}
            onPress={() => page.current?.toggleZoom()}
          />
          <ToolButton icon="x" label="Zamknij podgląd" onPress={onClose} />
        </View>
        <View style={[styles.bar, styles.foot, sides, { paddingBottom: insets.bottom + space.lg }]}>
          {index > 0 && <ToolButton icon="chevronLeft" label="Poprzednie zdjęcie" onPress={() => turnTo(index - 1)} />}
          <View style={styles.share}>{!local && <ShareImage conversationId={conversationId} image={image} />}</View>
          {index < count - 1 && (
            <ToolButton icon="chevronRight" label="Następne zdjęcie" onPress={() => turnTo(index + 1)} />
          )}
        </View>
      </Rise>
      <TopLayer />
    </ModalWindow>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, backgroundColor: roomPalette.viewer },
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    // Keeps the bar readable over a bright picture.
    backgroundColor: roomPalette.scrim,
    pointerEvents: 'box-none',
  },
  head: { top: 0, paddingBottom: space.sm },
  foot: { bottom: 0, alignItems: 'flex-end', paddingTop: space.sm },
  texts: { flex: 1 },
  text: { color: roomPalette.text },
  muted: { color: roomPalette.muted },
  share: { flex: 1, alignItems: 'center', gap: space.sm },
});
