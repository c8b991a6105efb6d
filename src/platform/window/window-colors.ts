import { setBackgroundColorAsync } from 'expo-system-ui';
import { Appearance } from 'react-native';

export type WindowColors = {
  mode: 'light' | 'dark' | 'system';
  scheme: 'light' | 'dark';
  c: { bg: string };
};

/**
 * Takes the theme to what lies outside the app's own views: system dialogs, pickers, the ground behind a turning
 * screen.
 */
export function setWindowColors({ mode, c }: WindowColors) {
  Appearance.setColorScheme(mode === 'system' ? 'auto' : mode);
  setBackgroundColorAsync(c.bg).catch(() => {});
}
