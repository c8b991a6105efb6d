import { render } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, test } from 'vitest';
import { EmojiFoot } from './EmojiFoot';
import type { PanelTurn } from './use-emoji-panel';
import { createWriting } from './writing';

test.each([
  ['above the tabs', 0, false, '0px'],
  ['on a page without tabs', 48, false, '48px'],
  ['in a sheet, which keeps clear by itself', 48, true, '0px'],
])('a message is written clear of the phone’s own bar %s', (_, bottom, compact, height) => {
  const { container } = render(
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom, left: 0 }}>
      <EmojiFoot compact={compact} panel={{ isOpen: false } as PanelTurn} writing={createWriting('c')} />
    </SafeAreaInsetsContext>,
  );
  expect(getComputedStyle(container.firstElementChild!).minHeight).toBe(height);
});
