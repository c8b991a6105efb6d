// The issuer's own sign-in page, in the in-app browser on the phone and in a window of its own in a browser.
import { AuthRequest, makeRedirectUri } from 'expo-auth-session';
import { maybeCompleteAuthSession } from 'expo-web-browser';

export type SignInPage = { authorizationEndpoint: string; clientId: string; scopes: string[] };
export type SignInReply =
  /** The person signed in. The code is good for one exchange, together with the verifier. */
  { kind: 'code'; code: string; codeVerifier: string; redirectUri: string } | { kind: 'refused' } | { kind: 'closed' };

// Where the browser's window ends, the app starts too, only to hand the reply over to the window that waits for it.
maybeCompleteAuthSession();

/**
 * Gives the function that opens the page. Each press gets a request of its own, with its own state and verifier. It is
 * made ahead of the press: browsers block a window that opens only after some work.
 */
export function createSignInPage({ authorizationEndpoint, clientId, scopes }: SignInPage) {
  const redirectUri = makeRedirectUri({ native: 'pelvan2://auth/callback', path: 'auth/callback' });

  const prepare = () => {
    const request = new AuthRequest({ clientId, scopes, redirectUri });
    const ready = request.makeAuthUrlAsync({ authorizationEndpoint }).then(() => request);
    ready.catch(() => {}); // told to the one who presses
    return ready;
  };
  let next = prepare();

  return async (): Promise<SignInReply> => {
    const ready = next;
    next = prepare();
    const request = await ready;
    // The client refuses a reply whose state is not the request's.
    const reply = await request.promptAsync({ authorizationEndpoint });
    if (reply.type === 'error') return { kind: 'refused' };
    if (reply.type !== 'success') return { kind: 'closed' };
    const { code } = reply.params;
    if (!code || !request.codeVerifier) return { kind: 'refused' };
    return { kind: 'code', code, codeVerifier: request.codeVerifier, redirectUri };
  };
}
