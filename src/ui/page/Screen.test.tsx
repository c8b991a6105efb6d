import { render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, test } from 'vitest';
import { ThemeProvider } from '../theme';
import { Docked, Screen } from './Screen';

const LAST = <Text>Koniec</Text>;

/** What lies between the lower edge of the last words and that of the page. */
function roomBelow(page: ReactNode): number {
  const insets = { top: 0, right: 0, bottom: 1000, left: 0 };
  const { unmount } = render(
    <SafeAreaInsetsContext value={insets}>
      <ThemeProvider>{page}</ThemeProvider>
    </SafeAreaInsetsContext>,
  );
  let room = 0;
  for (let box = screen.getByText('Koniec').parentElement; box; box = box.parentElement)
    room += Number.parseInt(getComputedStyle(box).paddingBottom, 10) || 0;
  unmount();
  return room;
}

test.each([
  ['rows', <Screen key="a">{LAST}</Screen>],
  [
    'a dock',
    <Screen key="b">
      <Docked>{LAST}</Docked>
    </Screen>,
  ],
  [
    'a list of its own',
    <Screen key="c" layout="fixed">
      {LAST}
    </Screen>,
  ],
])("a page that ends in %s keeps it clear of the phone's own bar, once", (_, page) => {
  const room = roomBelow(page);
  expect(room).toBeGreaterThanOrEqual(1000);
  expect(room).toBeLessThan(2000);
});
