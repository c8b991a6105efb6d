import { PixelRatio, useWindowDimensions, type TextStyle } from 'react-native';

/** How much larger than usual the person wants texts to be. */
export const useFontScale = (): number => useWindowDimensions().fontScale;

/** The same for what is drawn without a screen. */
export const fontScale = (): number => PixelRatio.getFontScale();

/**
 * The same for texts, of which a screen has hundreds: they don't listen for changes, after which Android starts the
 * screens anew.
 */
export const useTextScale = fontScale;

/** What makes a text follow that scale, up to `most`. Here the system does it itself. */
export const useScaledFont = (_style: TextStyle, _most: number): TextStyle | undefined => undefined;
