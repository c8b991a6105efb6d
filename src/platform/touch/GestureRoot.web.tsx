import { View } from 'react-native';

// Browsers need no such root, and without it the login loads none of the code for gestures.
export const GestureRoot: typeof import('./GestureRoot').GestureRoot = ({ children }) => (
  <View style={{ flex: 1 }}>{children}</View>
);
