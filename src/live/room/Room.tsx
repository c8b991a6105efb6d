import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from '#/api/store';
import { onForeground } from '#/platform/app-state';
import { startCallForeground, stopCallForeground } from '#/platform/media/call-foreground';
import { useScreenOn } from '#/platform/system/awake';
import { useCurrentUser } from '#/session/auth';
import { NAME_TO_COME } from '#/session/people/name-to-come';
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

/** The phone's notification of a running call, which also keeps the call alive behind other apps. */
function useOngoingNotification({ state, devices }: MediaRoom, title: string, body: string) {
  const isConnected = useStore(state).link === 'connected';
  useEffect(() => {
    if (!isConnected) return;
    const show = () => void startCallForeground(title, body);
    show();
    // Switching on a device, or a visit to the phone's settings, may have granted a new permission.
    const stops = [devices.state.subscribe(show), onForeground(show)];
    return () => stops.forEach((stop) => stop());
  }, [isConnected, devices, title, body]);
}

/** Connects when it appears and disconnects when it goes. A renewed token doesn't affect a running call. */
export function Room({ serverUrl, token, choices, onDisconnected, ...shown }: RoomProps) {
  const { staff, live, lesson, counterpartName } = shown;
  const { uid: identity } = useCurrentUser();
  const [media] = useState(() =>
    createMediaRoom({
      identity,
      choices,
      attributes: staff ? (own) => transcriptionAttributes(live.sessionId, own) : undefined,
    }),
  );
  const isNamed = counterpartName && counterpartName !== NAME_TO_COME;
  useScreenOn();
  useOngoingNotification(
    media,
    lesson?.topic?.trim() || 'Lekcja trwa',
    isNamed ? `Rozmowa z ${counterpartName}` : 'Dotknij, aby wrócić do pokoju',
  );
  const enter = useEffectEvent(() => media.connect({ serverUrl, token, onEnd: onDisconnected }));
  useEffect(() => {
    enter();
    return () => {
      media.close();
      void stopCallForeground();
    };
  }, [media]);
  return <RoomUI {...shown} media={media} />;
}
