// What follows from a change of person, school or place, whichever screen shows.
import { useEffect, useRef } from 'react';
import { unsent } from '#/api/unsent';
import { resetChosenCourse } from '#/learning/course/chosen';
import { attachmentStore } from '#/messaging/drafts/store';
import { hydrateOutbox } from '#/messaging/outbox/outbox';
import { onBackground } from '#/platform/app-state';
import type { AuthContextValue } from '#/session/auth';
import { clearLocalFiles } from '#/session/leave';
import { ensurePushRegistration } from '#/session/push';
import { refreshWidgets } from '#/widgets/refresh';
import { resetActivation } from '../gates/activation';

function forgetSchool() {
  attachmentStore.reset();
  resetChosenCourse();
}

function forgetPerson() {
  resetActivation();
  void clearLocalFiles();
}

/** The order counts: effects of one change run from top to bottom. */
export function useSessionEffects({ user, tenant, loading, signedIn }: AuthContextValue) {
  const uid = user?.uid;
  const tid = tenant?.tid;
  const previousTid = useRef<string>(undefined);
  const wasSignedIn = useRef(false);

  useEffect(() => {
    if (uid && tid) ensurePushRegistration().catch(() => {});
    if (!loading) void refreshWidgets();
  }, [uid, tid, loading]);

  useEffect(() => {
    const stops = [onBackground(unsent.saveNow), onBackground(() => void refreshWidgets())];
    return () => stops.forEach((stop) => stop());
  }, []);

  useEffect(() => {
    if (previousTid.current && previousTid.current !== tid) forgetSchool();
    previousTid.current = tid;
  }, [tid]);

  useEffect(() => {
    if (wasSignedIn.current && !signedIn) forgetPerson();
    wasSignedIn.current = signedIn;
  }, [signedIn]);

  useEffect(() => {
    if (!signedIn || !uid || !tid) return;
    void hydrateOutbox({ uid, tid });
    void unsent.restore({ uid, tid });
  }, [signedIn, uid, tid]);
}
