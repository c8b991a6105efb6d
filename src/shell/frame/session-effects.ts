// What follows from a change of person, school or place, whichever screen shows.

import { onlineManager } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { currentStay } from '#/api/stay';
import { unsent } from '#/api/unsent';
import { hydrateOutbox } from '#/messaging/outbox/outbox';
import { onBackground, onForeground } from '#/platform/app-state';
import { readAhead } from '#/platform/tab-code';
import type { AuthContextValue } from '#/session/auth';
import { ensurePushRegistration, giveUpOldAddress, makeUpPushRegistration } from '#/session/push';
import { refreshWidgets } from '#/widgets/refresh';
import { setPendingLink } from '../links/intent';
import { viewsOf } from '../role-views';

/**
 * The order counts: effects of one change run from top to bottom. Gives whether the person's unsent work was read from
 * the device, as far as it could be.
 */
export function useSessionEffects({ user, tenant, loading, signedIn }: AuthContextValue) {
  const uid = user?.uid;
  const tid = tenant?.tid;
  const home = user && viewsOf(user)[0];
  const [isWorkRead, setWorkRead] = useState(false);

  // Mostly the person is known before the service has renewed their tokens. The home is ready by then.
  useEffect(() => {
    if (home) readAhead(home);
  }, [home]);

  useEffect(() => {
    if (uid && tid) ensurePushRegistration().catch(() => {});
    if (!loading) void refreshWidgets();
  }, [uid, tid, loading]);

  useEffect(() => {
    void giveUpOldAddress();
    const stops = [
      onBackground(unsent.saveNow),
      // What the app has just shown to be over mustn't stand on the home screen.
      onBackground(() => void refreshWidgets({ force: true })),
      onForeground(() => void makeUpPushRegistration()),
      onlineManager.subscribe((isOnline) => {
        if (!isOnline) return;
        void giveUpOldAddress();
        void makeUpPushRegistration();
      }),
    ];
    return () => stops.forEach((stop) => stop());
  }, []);

  useEffect(() => {
    if (!signedIn || !uid || !tid) return;
    let isHere = true;
    void Promise.allSettled([
      hydrateOutbox({ uid, tid }, (href) => setPendingLink({ href, tenantSub: null, stay: currentStay() })),
      unsent.restore({ uid, tid }),
    ]).then(() => isHere && setWorkRead(true));
    return () => {
      isHere = false;
      setWorkRead(false);
    };
  }, [signedIn, uid, tid]);

  return isWorkRead;
}
