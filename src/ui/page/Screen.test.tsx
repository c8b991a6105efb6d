import { render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, test } from 'vitest';
import { ThemeProvider } from '../theme';
import { Docked, Screen } from './Screen';

const LAST = <Text>Koniec</Text>;

/** What lies between the last words and the page's lower and left edges. */
function roomAround(page: ReactNode): number[] {
  const insets = { top: 0, right: 0, bottom: 1000, left: 1000 };
  const { unmount } = render(
    <SafeAreaInsetsContext value={insets}>
      <ThemeProvider>{page}</ThemeProvider>
    </SafeAreaInsetsContext>,
  );
  let [below, left] = [0, 0];
  for (let box = screen.getByText('Koniec').parentElement; box; box = box.parentElement) {
    below += Number.parseInt(getComputedStyle(box).paddingBottom, 10) || 0;
    left += Number.parseInt(getComputedStyle(box).paddingLeft, 10) || 0;
  }
  unmount();
  return [below, left];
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
])("a page that ends in %s keeps it clear of the phone's own bar and camera hole, once", (_, page) => {
  for (const room of roomAround(page)) {
    expect(room).toBeGreaterThanOrEqual(1000);
    expect(room).toBeLessThan(2000);
  }
});
