import { useRouter, type Href } from 'expo-router';

/** Leads back; a screen that a link has opened has nothing beneath it, and leads to `fallback`. */
export function useGoBack(fallback: Href): () => void {
  const router = useRouter();
  return () => (router.canGoBack() ? router.back() : router.replace(fallback));
}
