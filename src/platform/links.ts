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

/** The link that started the app, if one did. */
export const startingLink = async (): Promise<string | null> => (await Linking.getInitialURL()) ?? null;
