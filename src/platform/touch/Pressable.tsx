import { useId } from 'react';
import { Pressable as NativePressable, StyleSheet, type PressableProps as NativeProps } from 'react-native';
import { isStrayPress, noteTouch } from './taps';

export type PressableProps = NativeProps & {
  /**
   * The second of two quick taps counts only for the control that the first one pressed, and only while its label is
   * the same. Use this when people mean something else: give controls that are tapped quickly one after the other the
   * same text, for example the emojis of a panel; give a button that stays while the page above it changes
   * another text for each page, for example "Dalej".
   */
  quickTaps?: string;
};

/**
 * What every control is made of. It looks pressed while it is, unless its `style` or `children` ask for `pressed` and
 * see to that themselves. The second tap of a double tap doesn't press it if the first one was for another control, or
 * for this one while it had another name.
 */
export function Pressable({ quickTaps, onPress, onTouchStart, style, ...rest }: PressableProps) {
  const id = useId();
  const isPlain = typeof style !== 'function' && typeof rest.children !== 'function';
  const { disabled, 'aria-label': label = rest.accessibilityLabel } = rest;
  const control = quickTaps ?? `${id} ${label}`;
  return (
    <NativePressable
      {...rest}
      onTouchStart={(event) => {
        noteTouch(control, event);
        onTouchStart?.(event);
      }}
      onPress={
        onPress &&
        ((event) => {
          if (!isStrayPress(control, event.nativeEvent as object | undefined)) onPress(event);
        })
      }
      style={(state) => [
        typeof style === 'function' ? style(state) : style,
        state.pressed && isPlain && styles.held,
        disabled && styles.solid,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  held: { opacity: 0.7 },
  // In a browser a disabled control would let the tap through its edges to what lies beneath.
  solid: { pointerEvents: 'auto' },
});
