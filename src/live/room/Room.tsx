import { useEffect, useEffectEvent, useState } from 'react';
import { stopCallForeground } from '#/platform/media/call-foreground';
import { useScreenOn } from '#/platform/system/awake';
import { transcriptionAttributes } from '../ai/pause';
import type { RoomChoices } from '../lobby/choices';
import { createMediaRoom } from '../media/room';
import { RoomUI, type ShownRoom } from './RoomUI';

type RoomProps = ShownRoom & {
  choices: RoomChoices;
  serverUrl: string;
  token: string;
  onDisconnected: (hasLeft: boolean) => void;
};

/** Holds the connection for as long as it is shown. A renewed token leaves a running room alone. */
export function Room({ serverUrl, token, choices, onDisconnected, ...shown }: RoomProps) {
  const { staff, live } = shown;
  const [media] = useState(() =>
    createMediaRoom({
      choices,
      attributes: staff ? (own) => transcriptionAttributes(live.sessionId, own) : undefined,
    }),
  );
  useScreenOn();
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
