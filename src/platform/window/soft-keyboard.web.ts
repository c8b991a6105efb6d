import { Keyboard } from 'react-native';

const never = () => () => {};

export const softKeyboard: typeof import('./soft-keyboard').softKeyboard = {
  isKnown: false,
  isUp: () => false,
  lastHeight: () => undefined,
  onShown: never,
  onHidden: never,
  dismiss: () => Keyboard.dismiss(),
};
