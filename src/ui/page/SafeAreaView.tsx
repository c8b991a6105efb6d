import { createContext, use, type ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets, type EdgeInsets } from 'react-native-safe-area-context';

type Edge = 'top' | 'right' | 'bottom' | 'left';
const ALL: readonly Edge[] = ['top', 'right', 'bottom', 'left'];
const PADDING = { top: 'paddingTop', right: 'paddingRight', bottom: 'paddingBottom', left: 'paddingLeft' } as const;

type Props = { edges?: readonly Edge[]; style?: StyleProp<ViewStyle>; children?: ReactNode };

// The library's own view measures the window again and would miss that a banner strip already took the top.
export function SafeAreaView({ edges = ALL, style, children }: Props) {
  const insets = useSafeAreaInsets();
  return (
    <View style={[style, Object.fromEntries(edges.map((edge) => [PADDING[edge], insets[edge]]))]}>{children}</View>
  );
}

/**
 * The insets of the whole window. A banner strip above the pages takes the top inset away from them; what covers the
 * window still needs it.
 */
export const WindowInsetsContext = createContext<EdgeInsets | null>(null);

export function useWindowInsets(): EdgeInsets {
  const nearest = useSafeAreaInsets();
  return use(WindowInsetsContext) ?? nearest;
}
