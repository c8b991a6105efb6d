import { AccessibilityInfo } from 'react-native';

/** Has a screen reader say the text now, whatever it is reading. */
export function announce(text: string) {
  if (text) AccessibilityInfo.announceForAccessibility(text);
}
