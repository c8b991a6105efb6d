import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { BackHandler } from 'react-native';

/**
 * Takes Android's Back button while `active` and on the screen that shows: the press then does nothing else.
 * The hook that became active last is asked first.
 */
export function useBackButton(onBack: () => void, active = true) {
  const press = useEffectEvent(onBack);
  const isAsked = useIsFocused() && active;
  useEffect(() => {
    if (!isAsked) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      press();
      return true;
    });
    return () => subscription.remove();
  }, [isAsked]);
}

/**
 * The same for a browser's Escape key: what is `active` goes before the window around it. Elsewhere the key means Back.
 */
export const useEscape: typeof useBackButton = () => {};

/** Where Back leads from a tab's first page: to the first tab, and from there out of the app. */
export const BACK_FROM_TAB: 'firstRoute' | 'history' = 'firstRoute';
