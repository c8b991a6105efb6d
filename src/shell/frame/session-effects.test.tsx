import { onlineManager } from '@tanstack/react-query';
import { renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { AuthContextValue } from '#/session/auth';
import { useSessionEffects } from './session-effects';

const done = vi.hoisted(() => [] as string[]);
const note = vi.hoisted(() => (step: string) => async () => void done.push(step));
vi.mock('#/api/unsent', () => ({ unsent: { restore: note('take up unsent work') } }));
vi.mock('#/messaging/outbox/outbox', () => ({ hydrateOutbox: note('take up the outbox') }));
vi.mock('#/platform/tab-code', () => ({ readAhead: () => {} }));
vi.mock('#/session/push', () => ({
  ensurePushRegistration: note('register for push'),
  giveUpOldAddress: note('give up the old address'),
  makeUpPushRegistration: note('make up for a failed registration'),
}));
vi.mock('../links/intent', () => ({ setPendingLink: () => {} }));
vi.mock('#/widgets/refresh', () => ({ refreshWidgets: note('refresh widgets') }));

type Place = { tid?: string; uid?: string; loading?: boolean; signedIn?: boolean };

test('each change of person or school does what it must, in order', () => {
  const session = ({ tid, uid, loading = false, signedIn = true }: Place) =>
    ({ user: uid ? { uid } : null, tenant: tid ? { tid, sub: tid } : null, loading, signedIn }) as AuthContextValue;
  const initialProps: Place = { signedIn: false, loading: true };
  const { rerender } = renderHook((place: Place) => useSessionEffects(session(place)), {
    initialProps,
  });
  const after = (place: Place) => {
    done.length = 0;
    rerender(place);
    return [...done];
  };

  expect(after({ signedIn: false })).toEqual(['refresh widgets']);
  expect(after({ loading: true })).toEqual([]);
  const settled = ['register for push', 'refresh widgets'];
  expect(after({ tid: 'a', uid: '1' })).toEqual([...settled, 'take up the outbox', 'take up unsent work']);

  expect(after({ tid: 'b', loading: true })).toEqual([]);
  expect(after({ tid: 'b', uid: '2' })).toEqual([...settled, 'take up the outbox', 'take up unsent work']);

  expect(after({ tid: 'b', signedIn: false })).toEqual(['refresh widgets']);
});

const during = (change: () => void) => {
  done.length = 0;
  change();
  return done;
};

test('whoever comes back to the app, or gets a connection, gets the notifications that could not be set up', () => {
  const session = { user: null, tenant: null, loading: true, signedIn: false } as unknown as AuthContextValue;
  renderHook(() => useSessionEffects(session));
  expect(during(() => document.dispatchEvent(new Event('visibilitychange')))).toContain(
    'make up for a failed registration',
  );
  onlineManager.setOnline(false);
  expect(during(() => onlineManager.setOnline(true))).toContain('make up for a failed registration');
});
