import { onlineManager } from '@tanstack/react-query';
import { useSyncExternalStore } from 'react';

const subscribe = (listener: () => void) => onlineManager.subscribe(listener);
const isOnline = () => onlineManager.isOnline();

/** Whether requests can get out, as the cache sees it. */
export const useOnline = (): boolean => useSyncExternalStore(subscribe, isOnline);
