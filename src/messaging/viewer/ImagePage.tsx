import { useImperativeHandle, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { AuthorizedImage } from '#/files/open/AuthorizedImage';
import { attachmentUrl } from '../attachments/api';
import { localPreviewOf } from '../drafts/previews';
import type { MessageAttachment } from '../messages/types';
import { useZoom } from './zoom';

export type ImagePageRef = { toggleZoom: () => void };

type Props = {
  ref?: Ref<ImagePageRef>;
  conversationId: string;
  image: MessageAttachment;
  label: string;
  width: number;
  height: number;
  active: boolean;
  onZoomChange: (isZoomed: boolean) => void;
};

export function ImagePage({ ref, conversationId, image, label, ...page }: Props) {
  const { gesture, style, toggle } = useZoom(page);
  useImperativeHandle(ref, () => ({ toggleZoom: toggle }));
  const size = { width: page.width, height: page.height };
  return (
    <GestureDetector gesture={gesture}>
      <View style={[size, styles.page]}>
        <Animated.View style={[size, style]}>
          <AuthorizedImage
            url={attachmentUrl(conversationId, image.id)}
            preview={attachmentUrl(conversationId, image.id, 'thumb')}
            localUri={image.localUri ?? localPreviewOf(image.id)}
            contentFit="contain"
            accessibilityLabel={label}
            style={size}
          />
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({ page: { overflow: 'hidden' } });
