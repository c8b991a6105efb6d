import { useLocalSearchParams } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { onIncomingLink } from '#/platform/links';
import { useSetParams } from '#/platform/window/own-params';

/** What a link can ask of the tab with the lessons. */
type LessonsRequest = { inbox?: string; availability?: string; at?: string };

const requestOf = (url: string): LessonsRequest => {
  const params = new URLSearchParams(/\?([^#]*)/.exec(url)?.[1]);
  const param = (name: string) => params.get(name) ?? undefined;
  return { inbox: param('inbox'), availability: param('availability'), at: param('at') };
};

/** Serves what the route asks for once, and what links ask for that come while the tab is there. */
export function useLessonsRequests(serve: (request: LessonsRequest) => void) {
  const { inbox, availability, at } = useLocalSearchParams<LessonsRequest>();
  const setParams = useSetParams();
  const onRequest = useEffectEvent(serve);

  useEffect(() => {
    if (!inbox && !availability && !at) return;
    onRequest({ inbox, availability, at });
    setParams({ inbox: '', availability: '', at: '' });
  }, [inbox, availability, at, setParams]);

  useEffect(() => onIncomingLink((url) => onRequest(requestOf(url))), []);
}
