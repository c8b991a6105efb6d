import { useEffect, useEffectEvent } from 'react';
import { BackHandler } from 'react-native';

/**
 * Takes Android's Back button while `active`: the press then does nothing else.
 * The hook that became active last is asked first.
 */
export function useBackButton(onBack: () => void, active = true) {
  const press = useEffectEvent(onBack);
  useEffect(() => {
    if (!active) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      press();
      return true;
    });
    return () => subscription.remove();
  }, [active]);
}
