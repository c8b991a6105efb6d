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
