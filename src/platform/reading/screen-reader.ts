import { AccessibilityInfo } from 'react-native';

/** Tells whether a screen reader is on: soon, and at every change. Gives back the function that stops it. */
export function watchScreenReader(listener: (isOn: boolean) => void): () => void {
  AccessibilityInfo.isScreenReaderEnabled().then(listener, () => {});
  const subscription = AccessibilityInfo.addEventListener('screenReaderChanged', listener);
  return () => subscription.remove();
}
