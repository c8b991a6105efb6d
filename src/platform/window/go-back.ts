import { useNavigation, useRouter, type Href } from 'expo-router';

/**
 * Leads back; a screen that a link has opened has nothing beneath it, and leads to `fallback`. A screen that has been
 * left leads nowhere: the second of two quick taps would close the screen beneath it as well.
 */
export function useGoBack(fallback: Href): () => void {
  const router = useRouter();
  const navigation = useNavigation();
  return () => {
    if (!navigation.isFocused()) return;
    if (router.canGoBack()) router.back();
    else router.replace(fallback);
  };
}

/**
 * The same for a detail that is looked at and closed, such as a lesson's sheet. Opened from a screen above the tabs, it has
 * got tabs of its own, with a list beneath it. They go with it, back to where it was opened, unless another tab was
 * visited there. A tab has a route only once it was visited.
 */
export function useLeave(fallback: Href): () => void {
  const goBack = useGoBack(fallback);
  const navigation = useNavigation();
  return () => {
    const tab = navigation.getParent();
    const tabs = tab?.getParent();
    const isOpenedAbove = Boolean(tabs?.getState().index);
    if (navigation.isFocused() && isOpenedAbove && tab?.getState().routes.length === 1) tabs?.goBack();
    else goBack();
  };
}
