import { useSyncExternalStore } from 'react';
import { AccessibilityInfo } from 'react-native';
import { useReducedMotion as useSettingAtStart } from 'react-native-reanimated';

// Reanimated knows the setting at once but never again; the system tells each change but answers late.
let changed: boolean | undefined;
const listeners = new Set<() => void>();

AccessibilityInfo.addEventListener('reduceMotionChanged', (reduced) => {
  changed = reduced;
  listeners.forEach((listener) => listener());
});

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

/** Whether the person asked the system for less movement: right at the first draw, and followed from then on. */
export function useReducedMotion(): boolean {
  const atStart = useSettingAtStart();
  return useSyncExternalStore(subscribe, () => changed) ?? atStart;
}
