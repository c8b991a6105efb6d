import { useFocusEffect, useLocalSearchParams } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { isId } from '#/api/ids';
import { useGoBack } from '#/platform/window/go-back';
import { useCall } from './call';

/** A link to a lesson's room: the call opens above what was on the screen. */
export function LiveSessionRoute() {
  const { id } = useLocalSearchParams();
  const { open } = useCall();
  const openCall = useEffectEvent(open);
  useEffect(() => {
    if (isId(id)) openCall(id);
  }, [id]);
  useFocusEffect(useGoBack('/'));
  return null;
}
