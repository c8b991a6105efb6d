import type { ReactNode } from 'react';
import { View } from 'react-native';

// Browsers move the page out of the keyboard's way by themselves.
export const KeyboardProvider = ({ children }: { children: ReactNode }) => children;

export const KeyboardSpace: typeof import('./keyboard').KeyboardSpace = ({ children }: { children: ReactNode }) => (
  <View style={{ flex: 1 }}>{children}</View>
);

export const KeyboardFoot: typeof import('./keyboard').KeyboardFoot = ({ height, children }) => (
  <View style={{ minHeight: height }}>{children}</View>
);
