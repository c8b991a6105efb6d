import { AppState } from 'react-native';

const on = (wanted: 'active' | 'background', listener: () => void) => {
  const subscription = AppState.addEventListener('change', (state) => {
    if (state === wanted) listener();
  });
  return () => subscription.remove();
};

/** Calls the listener each time the app comes to the foreground; gives back the function that stops it. */
export const onForeground = (listener: () => void) => on('active', listener);
export const onBackground = (listener: () => void) => on('background', listener);
