import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from '#/api/store';
import { onForeground } from '#/platform/app-state';
import { startCallForeground, stopCallForeground } from '#/platform/media/call-foreground';
import { useScreenOn } from '#/platform/system/awake';
import { transcriptionAttributes } from '../ai/pause';
import type { RoomChoices } from '../lobby/choices';
import { createMediaRoom, type MediaRoom } from '../media/room';
import { RoomUI, type ShownRoom } from './RoomUI';

type RoomProps = ShownRoom & {
  choices: RoomChoices;
  serverUrl: string;
  token: string;
  onDisconnected: (hasLeft: boolean) => void;
};

/** Keeps a connected call alive behind other apps. */
function useOngoingNotification({ state, devices }: MediaRoom, title: string, body: string) {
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

/** Holds the connection for as long as it is shown. A renewed token leaves a running room alone. */
export function Room({ serverUrl, token, choices, onDisconnected, ...shown }: RoomProps) {
  const { staff, live, lesson, counterpartName } = shown;
  const [media] = useState(() =>
    createMediaRoom({
      choices,
      attributes: staff ? (own) => transcriptionAttributes(live.sessionId, own) : undefined,
    }),
  );
  useScreenOn();
  useOngoingNotification(
    media,
    lesson?.topic?.trim() || 'Lekcja trwa',
    counterpartName ? `Rozmowa z ${counterpartName}` : 'Dotknij, aby wrócić do pokoju',
  );
  const connect = () => media.connect({ serverUrl, token, onEnd: onDisconnected });
  const enter = useEffectEvent(connect);
  useEffect(() => {
    enter();
    return () => {
      media.close();
      void stopCallForeground();
    };
  }, [media]);
  return <RoomUI {...shown} media={media} onReconnect={connect} />;
}
