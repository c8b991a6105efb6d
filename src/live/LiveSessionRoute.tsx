import { useFocusEffect, useLocalSearchParams } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { isId } from '#/api/ids';
import { useGoBack } from '#/platform/window/go-back';
import { useCall } from './call';

/** Opens the room that a link leads to. The call covers whatever screen was open. */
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
