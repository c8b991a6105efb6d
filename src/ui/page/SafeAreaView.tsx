import { createContext, use, type ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { SafeAreaFrameContext, useSafeAreaInsets, type EdgeInsets } from 'react-native-safe-area-context';
import { useWindowClass } from '../theme';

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

/**
 * The insets of a modal, which is as wide as the window. The app's own content ends beside buttons at the side, so its
 * insets know nothing of them.
 */
export function useModalInsets(): EdgeInsets {
  const insets = useWindowInsets();
  const { width } = useWindowClass();
  const frame = use(SafeAreaFrameContext);
  // In browsers the frame is empty.
  if (!frame?.width) return insets;
  const right = Math.max(0, width - frame.x - frame.width);
  return { ...insets, left: insets.left + frame.x, right: insets.right + right };
}
