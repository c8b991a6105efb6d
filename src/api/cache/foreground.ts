import { focusManager } from '@tanstack/react-query';
import { useSyncExternalStore } from 'react';

const subscribe = (listener: () => void) => focusManager.subscribe(listener);
const isFocused = () => focusManager.isFocused();

/** Whether the app is in the foreground, as the cache sees it. */
export const useForeground = (): boolean => useSyncExternalStore(subscribe, isFocused);
