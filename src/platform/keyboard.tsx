import type { ReactNode } from 'react';
import { KeyboardAvoidingView } from 'react-native-keyboard-controller';

/** Stands once around the app: everything below learns from it where the soft keyboard is. */
export { KeyboardProvider } from 'react-native-keyboard-controller';

/** Fills its parent, shortened by what the soft keyboard covers. */
export function KeyboardSpace({ enabled = true, children }: { enabled?: boolean; children: ReactNode }) {
  return (
    <KeyboardAvoidingView behavior="padding" automaticOffset enabled={enabled} style={{ flex: 1 }}>
      {children}
    </KeyboardAvoidingView>
  );
}
