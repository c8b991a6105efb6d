import { useEffect, type ComponentProps, type ReactNode } from 'react';
import { StyleSheet, type Role, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { ReduceMotion, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { RichText } from '#/content/inline/RichText';
import { haptic } from '#/platform/touch/haptics';
import { Pressable, tileColors, useReducedMotion } from '#/ui';
import { useTheme } from '#/ui/theme';
import { pop } from '../parts/pop';
import type { AnswerTileState } from './rules';

type TileProps = {
  state: AnswerTileState;
  onPress: () => void;
  disabled?: boolean;
  role?: Role;
  /** For a radio or a checkbox. */
  checked?: boolean;
  /** For any other element that can be chosen. */
  selected?: boolean;
  label?: string;
  hint?: string;
  minHeight?: number;
  radius?: number;
  containerStyle?: StyleProp<ViewStyle>;
  /** Comes last: it may change the colours too. */
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

const DEPTH = 2;
const SELECTED = { to: 1.025, duration: 90, damping: 12, stiffness: 260 };

const over = (duration: number) => ({ duration, reduceMotion: ReduceMotion.Never });

/** One element of a response, whatever the question: a raised face that gives way under the finger. */
export function Tile({
  state,
  onPress,
  disabled = false,
  role = 'button',
  checked,
  selected,
  label,
  hint,
  minHeight = 56,
  radius = 14,
  containerStyle,
  style,
  children,
}: TileProps) {
  const { c } = useTheme();
  const reduced = useReducedMotion();
  const sunk = useSharedValue(0);
  const size = useSharedValue(1);
  useEffect(() => {
    if (state === 'selected' && !reduced) size.set(pop(SELECTED));
  }, [size, state, reduced]);
  const moving = useAnimatedStyle(() => ({
    transform: [{ translateY: DEPTH * sunk.get() }, { scale: size.get() }],
  }));

  const { bg, border, lip } = tileColors(c, state);
  return (
    <Pressable
      role={role}
      aria-label={label}
      accessibilityHint={hint}
      aria-checked={checked}
      aria-pressed={selected}
      accessibilityState={{ selected }}
      disabled={disabled}
      onPressIn={() => sunk.set(withTiming(1, over(70)))}
      onPressOut={() => sunk.set(withTiming(0, over(120)))}
      onPress={() => {
        haptic.select();
        onPress();
      }}
      // Without motion it looks pressed as everything else does.
      style={reduced ? containerStyle : () => containerStyle}
    >
      <Animated.View
        style={[
          styles.face,
          {
            minHeight,
            borderRadius: radius,
            backgroundColor: bg,
            borderColor: border,
            borderBottomColor: lip,
            opacity: state === 'dim' ? 0.72 : 1,
          },
          style,
          !reduced && moving,
        ]}
      >
        {children}
      </Animated.View>
    </Pressable>
  );
}

type TileTextProps = ComponentProps<typeof RichText> & { state: AnswerTileState };

export function TileText({ state, style, ...text }: TileTextProps) {
  const { c } = useTheme();
  return (
    <RichText
      {...text}
      plainCode
      variant="row"
      tone="inherit"
      style={[styles.text, { color: tileColors(c, state).fg }, style]}
    />
  );
}

const styles = StyleSheet.create({
  face: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderWidth: 2,
    borderBottomWidth: 4,
  },
  text: { flexShrink: 1, flexGrow: 1 },
});
