import type { TextStyle } from 'react-native';
import { font } from '#/ui/theme';

/** The face of a single word that can be moved about. */
export const WORD: TextStyle = { fontFamily: font(600), fontSize: 16, lineHeight: 20 };
