import { createContext, use } from 'react';
import { useSafeAreaInsets, type EdgeInsets } from 'react-native-safe-area-context';

/**
 * The insets of the whole window. A banner strip above the pages takes the top inset away from them; what covers the
 * window still needs it.
 */
export const WindowInsetsContext = createContext<EdgeInsets | null>(null);

export function useWindowInsets(): EdgeInsets {
  const nearest = useSafeAreaInsets();
  return use(WindowInsetsContext) ?? nearest;
}
