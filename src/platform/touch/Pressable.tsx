import { useId } from 'react';
import { Pressable as NativePressable, StyleSheet, type PressableProps as NativeProps } from 'react-native';
import { isStrayPress, noteTouch } from './taps';

export type PressableProps = NativeProps & {
  /**
   * Names what quick taps in one place are meant for, where it isn't the control: a group, such as pieces that are put
   * in order one by one, though another one of them may have come there; or only the page that a button leads on from,
   * though it stays for the next one.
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
