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

/** Calls back at once if the app is in view, else when it is again; gives what ends the waiting. */
export function whenInView(callback: () => void): () => void {
  if (AppState.currentState === 'background') return onForeground(callback);
  callback();
  return () => {};
}
