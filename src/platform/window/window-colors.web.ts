// Every page has a theme, so what each page needs for its keyboard, for Back and to be quick comes with it.

import './back';
import './quick-measure';
import '../focus/control-keys';
import '../focus/focus-keeper';
import '../focus/focus.css';
import type { WindowColors } from './window-colors';

/** Each colour is a CSS variable of its own name, for what react-native-web doesn't draw. */
export const setWindowColors: typeof import('./window-colors').setWindowColors = ({ scheme, c }: WindowColors) => {
  const { style } = document.documentElement;
  for (const [name, color] of Object.entries(c)) style.setProperty(`--${name}`, color);
  style.colorScheme = scheme;
  style.backgroundColor = c.bg;
  for (const meta of document.querySelectorAll<HTMLMetaElement>('meta[name="theme-color"]')) meta.content = c.bg;
};
