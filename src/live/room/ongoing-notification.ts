import { useEffect } from 'react';
import { useStore } from '#/api/store';
import { onForeground } from '#/platform/app-state';
import { startCallForeground } from '#/platform/media/call-foreground';
import type { MediaRoom } from '../media/room';

/** Keeps a connected call alive behind other apps. */
export function useOngoingNotification({ state, devices }: MediaRoom, title: string, body: string) {
  const isConnected = useStore(state).link === 'connected';
  useEffect(() => {
    if (!isConnected) return;
    const show = () => void startCallForeground(title, body);
    show();
    // A device that was switched on may have brought a new permission, and so may a way through the phone's settings.
    const stops = [devices.state.subscribe(show), onForeground(show)];
    return () => stops.forEach((stop) => stop());
  }, [isConnected, devices, title, body]);
}
