import { createStore } from '#/api/store';
import { rememberLearnWebUrl } from '#/learning/links';
import { minimizeCall } from '#/live/call';
import { takeNewestLink } from '#/platform/links';
import { leaveWindows } from '#/platform/window/ModalWindow';
import { hasUnsavedInput } from '#/platform/window/unsaved';
import { env } from '#/session/env';
import { loadSelectedTenant } from '#/session/tenant';
import { mapIncomingLink, resolveIncomingLink, type IncomingLink } from './rules';

/** One that was asked for in a stay opens only there: whoever comes next has another. */
type PendingLink = IncomingLink & { stay?: AbortSignal };

/**
 * Links that wait: for a signed-in person, for the answer whether to change the school or to leave a form, or for their
 * school to load.
 */
export const {
  get: getPendingLink,
  set: setPendingLink,
  subscribe: subscribePendingLink,
} = createStore<PendingLink | null>(null);

/** The sign-in takes its reply itself. A screen opened for it would replace the one that a link had asked for. */
const SIGN_IN_REPLY = /^pelvan2:\/\/auth\/callback\b/;

/** The app's own address, as the widgets have it. Slashes that are left over would lead out of the app. */
const OWN_SCHEME = /^[\w.]+:\/*/;

/** Uncovers the screen that opens, which may be there already. */
function uncover() {
  minimizeCall();
  leaveWindows();
}

function waits(link: IncomingLink) {
  setPendingLink(link);
  return null;
}

/** Tells the router where a link from outside the app leads; null leaves the app where it is. */
export async function redirectSystemPath({
  path: told,
  initial,
}: {
  path: string;
  initial: boolean;
}): Promise<string | null> {
  const newest = takeNewestLink();
  const path = initial ? (newest ?? '/') : told;
  if (!initial && SIGN_IN_REPLY.test(path)) return null;
  try {
    const link = mapIncomingLink(path, env.apex);
    if (!link) {
      if (!initial && hasUnsavedInput()) return waits({ href: path.replace(OWN_SCHEME, '/'), tenantSub: null });
      uncover();
      return path;
    }
    rememberLearnWebUrl(link.href, path);
    const stored = link.tenantSub ? await loadSelectedTenant() : null;
    const { navigate, pending } = resolveIncomingLink(link, stored?.sub, initial);
    if (navigate && !initial && hasUnsavedInput()) return waits(link);
    if (navigate) uncover();
    if (pending) setPendingLink(pending);
    return navigate;
  } catch {
    return initial ? '/' : null;
  }
}
