import { AccessibilityInfo } from 'react-native';

/** Has a screen reader say the text now, wherever its reader is. */
export function announce(text: string) {
  if (text) AccessibilityInfo.announceForAccessibility(text);
}
