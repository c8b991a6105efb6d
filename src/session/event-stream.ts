import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef } from 'react';
import { refreshAccessToken } from '#/api/client';
import { effectOf, GAP_KEYS, createRefresher } from '#/api/live/events';
import { RealtimeClient } from '#/api/live/realtime';
import type { ChannelListener, Heard } from '#/api/live/realtime-channels';
import { TENANT_HEADER } from '#/api/requests/http';
import { createCoverageBuffer } from '#/courses/coverage/refresh';
import { openSocketWithHeaders } from '#/platform/socket';
import { useAuth } from './auth';
import { realtimeUrl } from './env';

/** Keeps the cached data fresh from the school's live events, for as long as someone is signed in. */
export function useEventStream(): void {
  const { accessToken, user, apiBaseUrl, tenant, refreshSession } = useAuth();
  const cache = useQueryClient();
  const onSessionChange = useEffectEvent(refreshSession);
  const { uid, isStaff, tenantId } = user ?? {};
  const sub = tenant?.sub;
  const heard = useRef<Heard>(undefined);

  // A new access token builds a new connection: the old one was let in with the old token.
  useEffect(() => {
    if (!uid || !accessToken) {
      heard.current = undefined;
      return;
    }
    let token: string | null = accessToken;
    const refresh = createRefresher(cache);
    const coverage = createCoverageBuffer(cache);
    const client = new RealtimeClient({
      url: realtimeUrl(apiBaseUrl),
      credentials: () => (token ? { token } : null),
      refreshCredentials: async () => {
        token = await refreshAccessToken(token);
      },
      heard: heard.current,
      createSocket: (url) => openSocketWithHeaders(url, sub ? { [TENANT_HEADER]: sub } : {}),
    });

    // Staff hear their own changes on both channels, and would read everything twice.
    const answered = new Set<string>();
    const listener: ChannelListener = (event) => {
      if (event.kind === 'gap') refresh(GAP_KEYS);
      if (event.kind !== 'message') return;
      const { type, event_id: id, payload } = event.frame;
      if (id && answered.has(`${type}|${id}`)) return;
      if (id) answered.add(`${type}|${id}`);
      const effect = effectOf(type, payload);
      if (!effect) return;
      refresh(effect.keys);
      if (effect.refreshSession) void onSessionChange();
      if (effect.coverageCourseId !== undefined) coverage.push(effect.coverageCourseId);
    };

    client.subscribe(`user:${uid}`, listener);
    if (isStaff && tenantId) client.subscribe(`tenant:${tenantId}`, listener);
    return () => {
      coverage.dispose();
      heard.current = client.heard;
      client.close();
    };
  }, [accessToken, uid, isStaff, tenantId, sub, apiBaseUrl, cache]);
}
