import { createContext, use, type ReactNode } from 'react';
import { View } from 'react-native';
import {
  KeyboardAvoidingView,
  useReanimatedKeyboardAnimation,
  useWindowDimensions,
} from 'react-native-keyboard-controller';
import Animated, { measure, useAnimatedRef, useAnimatedStyle } from 'react-native-reanimated';

/** Stands once around the app: everything below learns from it where the soft keyboard is. */
export { KeyboardProvider } from 'react-native-keyboard-controller';

/** Whether something further out keeps clear of the keyboard already. */
const KeptClear = createContext(false);

type SpaceProps = {
  enabled?: boolean;
  /** How much of the bottom may stay under the keyboard: an inset that is empty anyway. */
  under?: number;
  children: ReactNode;
};

/** Fills its parent, shortened by what the soft keyboard covers. */
export function KeyboardSpace({ enabled = true, under = 0, children }: SpaceProps) {
  return (
    <KeyboardAvoidingView
      behavior="padding"
      automaticOffset
      enabled={enabled}
      keyboardVerticalOffset={-under}
      style={{ flex: 1 }}
    >
      <KeptClear value={enabled}>{children}</KeptClear>
    </KeyboardAvoidingView>
  );
}

type FootProps = {
  height: number;
  /** The keyboard is up for what stands here: it stands on the keyboard then. */
  raised?: boolean;
  children?: ReactNode;
};

/**
 * The foot of a page with a text field above it. It is as high as the soft keyboard, or as `height` if that is more: so
 * what it holds can take turns with the keyboard, and nothing above it moves.
 */
export function KeyboardFoot({ height, raised = false, children }: FootProps) {
  const isKeptClear = use(KeptClear);
  const { height: keyboard } = useReanimatedKeyboardAnimation();
  const window = useWindowDimensions();
  const foot = useAnimatedRef<View>();
  const room = useAnimatedStyle(() => {
    // The tabs may come and go together with `height`: because it is read here, the place is then measured anew.
    if (isKeptClear || keyboard.get() === 0 || height < 0) return { height: 0 };
    // Its lower edge stays where it is, however high it grows. Below it may be the bar with the tabs.
    const box = measure(foot);
    const below = box ? window.height - box.pageY - box.height : 0;
    return { height: Math.max(0, -keyboard.get() - below) };
  });

  return (
    <View ref={foot} collapsable={false} style={{ minHeight: height }}>
      <View style={!raised && { position: 'absolute', top: 0, left: 0, right: 0 }}>{children}</View>
      <Animated.View style={room} />
    </View>
  );
}
