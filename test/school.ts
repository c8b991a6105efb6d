// A demo school for one test file, and the app's calls and hooks as the person who is signed in there has them.

import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { cleanup, configure, renderHook } from '@testing-library/react';
import { Window } from 'happy-dom';
import { createElement, type PropsWithChildren } from 'react';
import { afterAll, afterEach } from 'vitest';
import { configureApi } from '#/api/client';
import { AuthContext, type AuthContextValue } from '#/session/auth';
import { user, type AccountName } from '../school/people/people.ts';
import { startSchool } from '../school/school.ts';

// A document is all that hooks need of a browser. With a whole one, the school would lose Node's own fetch.
const window = new Window();
Object.assign(globalThis, { window, document: window.document });

export const school = await startSchool({ controls: true });
afterAll(school.close);

export const client = new QueryClient({ defaultOptions: { queries: { retry: false } } });
afterEach(() => {
  cleanup();
  client.clear();
});

// A busy machine takes its time.
configure({ asyncUtilTimeout: 10_000 });

const tokens = new Map<AccountName, string>();
let session = { user: null } as AuthContextValue;

/** Signs that person in, for all calls from now on. */
export async function be(account: AccountName): Promise<void> {
  const accessToken = tokens.get(account) ?? (await school.signIn(account)).access_token;
  tokens.set(account, accessToken);
  configureApi({
    token: () => accessToken,
    baseUrl: () => school.origin,
    tenantSub: () => 'sowa',
    refresh: async () => null,
  });
  const { id: uid, fullName: name } = user(account);
  session = { accessToken, apiBaseUrl: school.origin, user: { uid, name } } as AuthContextValue;
}

/** Uses a hook as a screen does that stays open; `current` is what the screen would show now. */
export function onScreen<T>(useScreen: () => T): { readonly current: T } {
  const value = session;
  const wrapper = ({ children }: PropsWithChildren) =>
    createElement(AuthContext, { value }, createElement(QueryClientProvider, { client }, children));
  return renderHook(useScreen, { wrapper }).result;
}
