import { useImperativeHandle, useEffect, useEffectEvent, useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  GestureDetector,
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { AuthorizedImage } from '#/files/open/AuthorizedImage';
import { attachmentUrl } from '../attachments/queries';
import { localPreviewOf } from '../drafts/store';
import type { MessageAttachment } from '../messages/types';

const MAX_SCALE = 4;
const DOUBLE_TAP_SCALE = 2.5;
/** A smaller zoom counts as none. */
const LEAST_ZOOM = 1.01;

type Page = { width: number; height: number; active: boolean; onZoomChange: (isZoomed: boolean) => void };

/** Keeps the picture's edges from coming inside the page. */
const within = (way: number, scale: number, size: number) => {
  'worklet';
  const most = (size * (scale - 1)) / 2;
  return Math.min(most, Math.max(-most, way));
};

/** Pinch, pan and double tap on a picture. They run on the UI thread, so they are smooth even while the app is busy. */
function useZoom({ width, height, active, onZoomChange }: Page) {
  const [isZoomed, setZoomed] = useState(false);
  const scale = useSharedValue(1);
  const startScale = useSharedValue(1);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const startX = useSharedValue(0);
  const startY = useSharedValue(0);

  const report = (next: boolean) => {
    setZoomed(next);
    onZoomChange(next);
  };
  const settle = (next: number) => {
    'worklet';
    scale.set(withTiming(next));
    startScale.set(next);
    if (next === 1) {
      x.set(withTiming(0));
      y.set(withTiming(0));
      startX.set(0);
      startY.set(0);
    }
    scheduleOnRN(report, next > 1);
  };

  // A browser lets a finger turn the pages only where each gesture allows it.
  const touchAction = isZoomed ? 'none' : 'pan-x';
  const pinch = usePinchGesture({
    // @ts-expect-error -- a browser option that the types hide. Set on the detector, it would have no effect.
    touchAction,
    onUpdate: (event) => {
      scale.set(Math.min(MAX_SCALE, Math.max(1, startScale.get() * event.scale)));
    },
    onDeactivate: () => {
      if (scale.get() <= LEAST_ZOOM) return settle(1);
      startScale.set(scale.get());
      scheduleOnRN(report, true);
    },
  });
  // Without zoom, one finger turns the pages.
  const pan = usePanGesture({
    // @ts-expect-error -- likewise
    touchAction,
    enabled: isZoomed,
    averageTouches: true,
    onUpdate: ({ translationX, translationY }) => {
      x.set(within(startX.get() + translationX, scale.get(), width));
      y.set(within(startY.get() + translationY, scale.get(), height));
    },
    onDeactivate: () => {
      startX.set(x.get());
      startY.set(y.get());
    },
  });
  const doubleTap = useTapGesture({
    // @ts-expect-error -- likewise
    touchAction,
    numberOfTaps: 2,
    onActivate: () => settle(scale.get() > LEAST_ZOOM ? 1 : DOUBLE_TAP_SCALE),
  });

  // A page that one leaves is zoomed out again.
  const [wasActive, setWasActive] = useState(active);
  if (active !== wasActive) {
    setWasActive(active);
    setZoomed(false);
  }
  const reset = useEffectEvent(() => {
    for (const factor of [scale, startScale]) factor.set(1);
    for (const way of [x, y, startX, startY]) way.set(0);
  });
  useEffect(() => {
    if (!active) reset();
  }, [active]);

  const style = useAnimatedStyle(() => ({
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }],
  }));
  return {
    /** For those who can't pinch. */
    toggle: () => settle(isZoomed ? 1 : DOUBLE_TAP_SCALE),
    gesture: useSimultaneousGestures(pinch, pan, doubleTap),
    style,
  };
}

export type ZoomableImageRef = { toggleZoom: () => void };

type Props = {
  ref?: Ref<ZoomableImageRef>;
  conversationId: string;
  image: MessageAttachment;
  label: string;
  width: number;
  height: number;
  active: boolean;
  onZoomChange: (isZoomed: boolean) => void;
};

export function ZoomableImage({ ref, conversationId, image, label, ...page }: Props) {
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
