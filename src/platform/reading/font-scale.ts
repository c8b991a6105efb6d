import { useSyncExternalStore } from 'react';
import { Dimensions, PixelRatio, useWindowDimensions, type TextStyle } from 'react-native';

/** How much larger than usual the person wants texts to be. */
export const useFontScale = (): number => useWindowDimensions().fontScale;

/** The same for what is drawn without a screen. */
export const fontScale = (): number => PixelRatio.getFontScale();

const texts = new Set<() => void>();
Dimensions.addEventListener('change', () => texts.forEach((tell) => tell()));

const subscribe = (tell: () => void) => {
  texts.add(tell);
  return () => void texts.delete(tell);
};

/** The same for texts, of which a screen has hundreds: they share one listener, and draw again only for a new scale. */
export const useTextScale = (): number => useSyncExternalStore(subscribe, fontScale);

/** What makes a text follow that scale, up to `most`. Here the system does it itself. */
export const useScaledFont = (_style: TextStyle, _most: number): TextStyle | undefined => undefined;
