import { createSignInPage, type SignInReply } from '#/platform/system/sign-in-page';
import { restartOtherTabs } from '#/platform/window/browser-tabs';
import { env } from '../env';
import { restWork } from '../leave';
import { exchangeCode, mustAskWho, oidcEndpoints, tokenManager } from '../tokens/tokens';
import type { AuthStore } from './state';

const SIGN_IN_ERROR = 'Nie udało się zalogować. Sprawdź połączenie i spróbuj ponownie.';

const page = createSignInPage({
  authorizationEndpoint: oidcEndpoints.authorizationEndpoint,
  clientId: env.oidc.clientId,
  scopes: ['openid', 'profile', 'email', 'offline_access'],
  asksWho: mustAskWho.isSet,
});

/** After a change of what the page has to ask. */
export const prepareSignIn = page.prepare;

async function storeTokensFor({ code, codeVerifier, redirectUri }: Extract<SignInReply, { kind: 'code' }>) {
  const outcome = await exchangeCode(code, codeVerifier, redirectUri);
  if (outcome.kind !== 'ok') throw new Error(outcome.reason);
  // Whoever was here before may have closed the app on the way out: nothing of theirs may show to this person. What
  // waits for somebody stays until it is known who this is.
  await restWork();
  // The renewal is told, and has the account loaded: see `createAuth`.
  await tokenManager.store(outcome.tokens);
  await mustAskWho.clear();
  prepareSignIn();
  restartOtherTabs();
}

/** Never fails: what went wrong stands in `signInError`. */
async function take(store: AuthStore, reply: Promise<SignInReply>): Promise<void> {
  const failed = (warning: string) => (failure: unknown) => {
    console.warn(warning, failure);
    store.patch({ signInError: SIGN_IN_ERROR });
  };
  const given = await reply.catch(failed('[auth] otwarcie logowania nie powiodło się'));
  if (given?.kind === 'refused') store.patch({ signInError: SIGN_IN_ERROR });
  if (given?.kind === 'code') await storeTokensFor(given).catch(failed('[auth] wymiana code→token nie powiodła się'));
}

export async function signIn(store: AuthStore): Promise<void> {
  const takeLate = async (reply: SignInReply) => {
    store.patch({ restoring: true, signInError: null });
    await take(store, Promise.resolve(reply));
    store.patch({ restoring: false });
  };
  store.patch({ signInError: null });
  await take(
    store,
    page.open((reply) => void takeLate(reply)),
  );
}

/** Ends a sign-in during which the system has closed the app. */
export const resumeSignIn = (store: AuthStore): Promise<void> => take(store, page.resume());
