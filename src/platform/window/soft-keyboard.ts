import { KeyboardController, KeyboardEvents } from 'react-native-keyboard-controller';

let isUp = false;
let lastHeight: number | undefined;

KeyboardEvents.addListener('keyboardDidShow', ({ height }) => {
  isUp = true;
  if (height > 0) lastHeight = height;
});
KeyboardEvents.addListener('keyboardDidHide', () => {
  isUp = false;
});

const on = (event: 'keyboardDidShow' | 'keyboardDidHide') => (listener: () => void) => {
  const subscription = KeyboardEvents.addListener(event, listener);
  return () => subscription.remove();
};

/** The keyboard on the screen. It counts as up once it stands, and until it has gone. */
export const softKeyboard = {
  /** Whether the device tells of its keyboard at all. A browser does not. */
  isKnown: true,
  isUp: () => isUp,
  /** From the bottom of the window, when it was last up. */
  lastHeight: () => lastHeight,
  /** Both give what ends the listening. */
  onShown: on('keyboardDidShow'),
  onHidden: on('keyboardDidHide'),
  dismiss: (): void => void KeyboardController.dismiss(),
};
