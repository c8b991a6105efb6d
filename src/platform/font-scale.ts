import { PixelRatio, useWindowDimensions, type TextStyle } from 'react-native';

/** How much larger than usual the person wants texts to be. */
export const useFontScale = (): number => useWindowDimensions().fontScale;

/** The same for what is drawn without a screen. */
export const fontScale = (): number => PixelRatio.getFontScale();

/** What makes a text follow that scale, up to `most`. Here the system does it itself. */
export const useScaledFont = (_style: TextStyle, _most: number): TextStyle | undefined => undefined;
