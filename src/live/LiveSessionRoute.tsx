import { Redirect, useLocalSearchParams } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { isId } from '#/api/requests/ids';
import { useCall } from './call';

/** A link to a lesson's room: the call opens above the home screen. */
export function LiveSessionRoute() {
  const { id } = useLocalSearchParams();
  const { open } = useCall();
  const openCall = useEffectEvent(open);
  useEffect(() => {
    if (isId(id)) openCall(id);
  }, [id]);
  return <Redirect href="/" />;
}
