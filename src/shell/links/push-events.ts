// Notifications that arrive or are tapped, and links that had to wait: each opens its screen, in its own school.

import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent } from 'react';
import { lossWarning } from '#/account/leaving';
import { currentStay } from '#/api/stay';
import { useStore } from '#/api/store';
import { minimizeCall } from '#/live/call';
import { useOpenScreen } from '#/notifications/open';
import { refreshFor } from '#/notifications/queries';
import { pushDataOf, pushTarget, typeOf } from '#/notifications/rules';
import { alert, confirm } from '#/platform/dialogs';
import {
  isNewTap,
  lastTappedPush,
  onPushReceived,
  onPushTapped,
  showPushInForeground,
  type PushNotification,
} from '#/platform/system/push';
import { useAuth } from '#/session/auth';
import type { Membership } from '#/session/user';
import { getPendingLink, setPendingLink, subscribePendingLink } from './intent';
import { linkTenantDecision, pushTenantDecision, type TenantDecision } from './rules';

const pendingLink = { get: getPendingLink, subscribe: subscribePendingLink };
const dataOf = ({ content, trigger }: PushNotification) => pushDataOf(content, trigger);

/** `isOpen`: the app itself shows, no gate before it. Until then there is nothing to open a screen in, so all waits. */
export function usePushEvents(isOpen: boolean) {
  const { user, memberships, tenantLabel, selectTenant } = useAuth();
  const cache = useQueryClient();
  const link = useStore(pendingLink);
  const hasUser = user !== null;
  const tenantId = user?.tenantId;

  const openScreen = useOpenScreen();
  const go = useEffectEvent(async (href: string) => {
    if (await openScreen(href)) minimizeCall();
  });

  /** The school may be open by now: somebody has answered the question of another notification first. */
  const openThere = useEffectEvent(async (membership: Membership, href: string) => {
    if (membership.tid !== tenantId) await selectTenant(membership);
    setPendingLink({ href, tenantSub: null, stay: currentStay() });
  });

  const openIn = useEffectEvent(async (decision: TenantDecision, href: string, subject: string) => {
    const title = 'Inna szkoła';
    if (decision.kind === 'open') return go(href);
    if (decision.kind === 'foreign')
      return alert({ title, message: `${subject} dotyczy szkoły, do której nie masz dostępu na tym koncie.` });
    const { membership } = decision;
    const message = [`${subject} dotyczy innej szkoły: ${tenantLabel(membership)}.`, lossWarning()]
      .filter(Boolean)
      .join('\n\n');
    if (await confirm({ title, message, confirm: 'Przełącz' })) await openThere(membership, href);
  });

  const openPush = useEffectEvent(async (push: PushNotification) => {
    if (!(await isNewTap(push))) return;
    const data = dataOf(push);
    const type = typeOf(data);
    const subject = type === 'MESSAGE_RECEIVED' ? 'Ta wiadomość' : 'To powiadomienie';
    void openIn(pushTenantDecision(data, tenantId, memberships), pushTarget(type, data, user?.isStaff), subject);
  });

  useEffect(() => {
    if (!hasUser) return;
    showPushInForeground();
    return onPushReceived((push) => refreshFor(typeOf(dataOf(push)), cache));
  }, [hasUser, cache]);

  useEffect(() => {
    if (!isOpen) return;
    let isStillOpen = true;
    const stop = onPushTapped((push) => {
      refreshFor(typeOf(dataOf(push)), cache);
      void openPush(push);
    });
    // The tap that started the app, or came while a gate was closed.
    lastTappedPush().then(
      (push) => push && isStillOpen && void openPush(push),
      () => {},
    );
    return () => {
      isStillOpen = false;
      stop();
    };
  }, [isOpen, cache]);

  useEffect(() => {
    if (!isOpen || !link) return;
    setPendingLink(null);
    if (link.stay && link.stay !== currentStay()) return;
    void openIn(linkTenantDecision(link.tenantSub, tenantId, memberships), link.href, 'Ten link');
  }, [isOpen, link, tenantId, memberships]);
}
