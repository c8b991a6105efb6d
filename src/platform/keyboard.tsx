import type { ReactNode } from 'react';
import { KeyboardAvoidingView } from 'react-native-keyboard-controller';

/** Stands once around the app: everything below learns from it where the soft keyboard is. */
export { KeyboardProvider } from 'react-native-keyboard-controller';

type Props = {
  enabled?: boolean;
  /** How much of the bottom may stay under the keyboard: an inset that is empty anyway. */
  under?: number;
  children: ReactNode;
};

/** Fills its parent, shortened by what the soft keyboard covers. */
export function KeyboardSpace({ enabled = true, under = 0, children }: Props) {
  return (
    <KeyboardAvoidingView
      behavior="padding"
      automaticOffset
      enabled={enabled}
      keyboardVerticalOffset={-under}
      style={{ flex: 1 }}
    >
      {children}
    </KeyboardAvoidingView>
  );
}
