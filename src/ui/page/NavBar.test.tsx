import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, test, vi } from 'vitest';
import { AuthContext, type AuthContextValue } from '#/session/auth';
import { ThemeProvider } from '../theme';
import { NavBar } from './NavBar';

const options = {
  index: { title: 'Dziś' },
  lessons: { title: 'Lekcje', tabBarBadge: 3 },
  work: { title: 'Prace', href: null },
  learn: { title: 'Nauka', tabBarItemStyle: { display: 'none' } },
  notifications: { title: 'Powiadomienia' },
} as const;
const routes = Object.keys(options).map((name) => ({ key: `${name}-1`, name }));
const descriptors = Object.fromEntries(Object.entries(options).map(([name, of]) => [`${name}-1`, { options: of }]));

test('shows the tabs a person has, and goes to another one unless a listener keeps the press', async () => {
  const navigateToTab = vi.fn();
  const emit = vi.fn(() => ({ defaultPrevented: false }));
  render(
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
      <AuthContext value={{ user: null } as AuthContextValue}>
        <ThemeProvider>
          <NavBar
            state={{ index: 0, routes }}
            descriptors={descriptors}
            emitter={{ emit }}
            navigateToTab={navigateToTab}
          />
        </ThemeProvider>
      </AuthContext>
    </SafeAreaInsetsContext>,
  );
  expect(screen.getAllByRole('tab').map((tab) => tab.getAttribute('aria-label'))).toEqual(['Dziś', 'Lekcje, 3 nowe']);

  await userEvent.click(screen.getByRole('tab', { name: 'Dziś' }));
  expect(emit).toHaveBeenCalledOnce();
  expect(navigateToTab).not.toHaveBeenCalled();

  emit.mockReturnValueOnce({ defaultPrevented: true });
  await userEvent.click(screen.getByRole('tab', { name: /Lekcje/ }));
  expect(navigateToTab).not.toHaveBeenCalled();

  await userEvent.click(screen.getByRole('tab', { name: /Lekcje/ }));
  expect(navigateToTab).toHaveBeenCalledExactlyOnceWith('lessons-1');
});
