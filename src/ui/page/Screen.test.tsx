import { render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { SafeAreaFrameContext, SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, test } from 'vitest';
import { Sheet } from '../sheet/Sheet';
import { ThemeProvider } from '../theme';
import { Docked, Screen } from './Screen';

const LAST = <Text>Koniec</Text>;

const INSETS = { top: 0, right: 1000, bottom: 1000, left: 1000 };

/** What lies between the last words and the page's lower, left and right edges. */
function roomAround(page: ReactNode): number[] {
  const { unmount } = render(
    <SafeAreaInsetsContext value={INSETS}>
      <ThemeProvider>{page}</ThemeProvider>
    </SafeAreaInsetsContext>,
  );
  let [below, left, right] = [0, 0, 0];
  for (let box = screen.getByText('Koniec').parentElement; box; box = box.parentElement) {
    below += Number.parseInt(getComputedStyle(box).paddingBottom, 10) || 0;
    left += Number.parseInt(getComputedStyle(box).paddingLeft, 10) || 0;
    right += Number.parseInt(getComputedStyle(box).paddingRight, 10) || 0;
  }
  unmount();
  return [below, left, right];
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
  ['a sheet', <Sheet key="d" open onClose={() => {}} footer={LAST} />],
  [
    'a sheet that is wider than the app',
    <SafeAreaFrameContext key="e" value={{ x: 1000, y: 0, width: 1, height: 1 }}>
      <SafeAreaInsetsContext value={{ ...INSETS, left: 0 }}>
        <Sheet open onClose={() => {}} footer={LAST} />
      </SafeAreaInsetsContext>
    </SafeAreaFrameContext>,
  ],
])("a page that ends in %s keeps it clear of the phone's own bar and camera hole, once", (_, page) => {
  for (const room of roomAround(page)) {
    expect(room).toBeGreaterThanOrEqual(1000);
    expect(room).toBeLessThan(2000);
  }
});
