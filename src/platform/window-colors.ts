import { setBackgroundColorAsync } from 'expo-system-ui';

/** Gives what lies outside the app's own views (behind a turning screen, a browser's dialogs) the theme's colours. */
export function setWindowColors(_scheme: 'light' | 'dark', colors: { bg: string } & Record<string, string>) {
  setBackgroundColorAsync(colors.bg).catch(() => {});
}
