import {
  ImpactFeedbackStyle,
  impactAsync,
  NotificationFeedbackType,
  notificationAsync,
  selectionAsync,
} from 'expo-haptics';

/** Starts the feedback and returns at once. A phone that can't give it changes nothing for the caller. */
const quietly = (start: () => Promise<void>) => () => {
  try {
    start().catch(() => {});
  } catch {}
};

export const haptic = {
  select: quietly(selectionAsync),
  light: quietly(() => impactAsync(ImpactFeedbackStyle.Light)),
  medium: quietly(() => impactAsync(ImpactFeedbackStyle.Medium)),
  success: quietly(() => notificationAsync(NotificationFeedbackType.Success)),
  warning: quietly(() => notificationAsync(NotificationFeedbackType.Warning)),
  error: quietly(() => notificationAsync(NotificationFeedbackType.Error)),
};
