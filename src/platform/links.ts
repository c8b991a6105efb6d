import { clearInitialURL, getLinkingURL } from 'expo-linking';
import { openBrowserAsync } from 'expo-web-browser';
import { Linking } from 'react-native';

const whether = (opening: Promise<unknown>) =>
  opening.then(
    () => true,
    () => false,
  );

/** Shows a web page without leaving the app. Gives whether that worked. */
export const openWebPage = (url: string): Promise<boolean> => whether(openBrowserAsync(url));

/** Hands an address to whichever app answers to it: the store, the mail, a calendar. Gives whether one did. */
export const openLink = (url: string): Promise<boolean> => whether(Linking.openURL(url));

/** Opens the app's own page in the device's settings. A browser has none. */
export const openAppSettings: (() => Promise<boolean>) | null = () => whether(Linking.openSettings());

/** Tells of links that open the app while it runs; gives what ends that. */
export function onIncomingLink(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}

let taken: string | null = null;

/**
 * Takes the newest link that has opened the app from the system, which would give it to the next start too. React
 * Native knows only the one with which the app was opened at first, days ago perhaps: the system has ended it since.
 */
export function takeNewestLink(): string | null {
  taken = getLinkingURL();
  clearInitialURL();
  return taken;
}

/** The link that was taken last: the one that started the app, if one did. */
export const startingLink = (): string | null => taken;
