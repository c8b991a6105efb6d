// The issuer's own sign-in page, in the in-app browser on the phone and in a window of its own in a browser.

import { AuthRequest, makeRedirectUri, Prompt, type AuthSessionResult } from 'expo-auth-session';
import { maybeCompleteAuthSession } from 'expo-web-browser';
import { onIncomingLink, startingLink } from '../links';
import { secureStorage } from '../storage/secret';

type SignInPage = {
  authorizationEndpoint: string;
  clientId: string;
  scopes: string[];
  /** Whether the page must ask who one is, although its browser may know somebody. */
  asksWho: () => Promise<boolean>;
};
export type SignInReply =
  /** The person signed in. The code is good for one exchange, together with the verifier. */
  { kind: 'code'; code: string; codeVerifier: string; redirectUri: string } | { kind: 'refused' } | { kind: 'closed' };

const OPEN_REQUEST = 'pelvan.sign-in';

/** Once answered, a request is over: the system may show the app the same link again at a later start. */
const forgetRequest = () => secureStorage.remove(OPEN_REQUEST).catch(() => {});

// Where the browser's window ends, the app starts too, only to hand the reply over to the window that waits for it.
maybeCompleteAuthSession();

function readReply({ codeVerifier, redirectUri }: AuthRequest, reply: AuthSessionResult): SignInReply {
  // The page's own "Anuluj" comes as this error.
  if (reply.type === 'error') return { kind: reply.error?.code === 'access_denied' ? 'closed' : 'refused' };
  if (reply.type !== 'success') return { kind: 'closed' };
  const { code } = reply.params;
  return code && codeVerifier ? { kind: 'code', code, codeVerifier, redirectUri } : { kind: 'refused' };
}

/**
 * Each press gets a request of its own, with its own state and verifier. It is made ahead of the press: browsers block
 * a window that opens only after some work.
 */
export function createSignInPage({ authorizationEndpoint, clientId, scopes, asksWho }: SignInPage) {
  const redirectUri = makeRedirectUri({ native: 'pelvan2://auth/callback', path: 'auth/callback' });

  async function makeRequest(): Promise<AuthRequest> {
    const prompt = (await asksWho()) ? Prompt.Login : undefined;
    const request = new AuthRequest({ clientId, scopes, redirectUri, prompt });
    await request.makeAuthUrlAsync({ authorizationEndpoint });
    return request;
  }
  let next: Promise<AuthRequest>;
  function prepare() {
    next = makeRequest();
    next.catch(() => {}); // whoever presses is told
  }
  prepare();
  let stopWaiting: (() => void) | undefined;

  async function open(onLateReply: (reply: SignInReply) => void): Promise<SignInReply> {
    stopWaiting?.();
    const ready = next;
    prepare();
    const request = await ready;
    const { state, codeVerifier } = request;
    void secureStorage.set(OPEN_REQUEST, JSON.stringify({ state, codeVerifier })).catch(() => {});
    // The client refuses a reply whose state is not the request's.
    const reply = readReply(request, await request.promptAsync({ authorizationEndpoint }));
    // On a phone the page counts as closed as soon as the app is in sight again, but it may still be open: a person
    // who looks up a password elsewhere goes on there.
    if (reply.kind !== 'closed') void forgetRequest();
    else
      stopWaiting = onIncomingLink((url) => {
        if (!url.startsWith(redirectUri)) return;
        stopWaiting?.();
        void forgetRequest();
        onLateReply(readReply(request, request.parseReturnUrl(url)));
      });
    return reply;
  }

  /** Takes the reply that has started the app: a phone short of memory may have ended it behind the page. */
  async function resume(): Promise<SignInReply> {
    const url = startingLink();
    const left = url?.startsWith(redirectUri) ? await secureStorage.get(OPEN_REQUEST) : null;
    if (!url || !left) return { kind: 'closed' };
    await forgetRequest();
    const { state, codeVerifier } = JSON.parse(left) as { state: string; codeVerifier: string };
    const request = new AuthRequest({ clientId, redirectUri, state });
    request.codeVerifier = codeVerifier;
    return readReply(request, request.parseReturnUrl(url));
  }

  return { prepare, open, resume };
}
