import type { TextProps } from 'react-native';

/** Makes a piece of a text a link. */
export const textLink = (_url: string, open: () => void): TextProps => ({ role: 'link', onPress: open });
