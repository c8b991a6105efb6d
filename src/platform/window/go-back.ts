import { useCanGoBack, useFocusEffect, useNavigation, useRoute, useRouter, useSegments, type Href } from 'expo-router';
import { useBackButton } from './back';

/**
 * Leads back; a screen that a link has opened has nothing beneath it, and leads to `fallback`. A screen that has been
 * left leads nowhere: the second of two quick taps would close the screen beneath it as well.
 */
export function useGoBack(fallback: Href): () => void {
  const router = useRouter();
  const navigation = useNavigation();
  const goBack = () => {
    if (!navigation.isFocused()) return;
    if (router.canGoBack()) router.back();
    else router.dismissTo(fallback);
  };
  // Android would leave the app.
  useBackButton(goBack, !useCanGoBack());
  return goBack;
}

/** Leads down to the screen that asks, if others have come on top of it. */
export function useReturnHere(): () => void {
  const navigation = useNavigation<{ isFocused: () => boolean; popTo: (name: string, params?: object) => void }>();
  const { name, params } = useRoute();
  return () => {
    if (!navigation.isFocused()) navigation.popTo(name, params);
  };
}

/** In place of a screen that isn't for this person, or that there is none: leads to a tab. */
export function ToTab({ href = '/' }: { href?: Href }) {
  const router = useRouter();
  const isInTabs = useSegments()[0] === '(tabs)';
  useFocusEffect(() => (isInTabs ? router.replace(href) : router.dismissTo(href)));
  return null;
}
