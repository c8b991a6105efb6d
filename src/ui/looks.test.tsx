import { render } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, test } from 'vitest';
import { Button } from './controls/Button';
import { Chip } from './marks/Chip';
import { StreakBadge } from './marks/StreakBadge';
import { Banner } from './states/Banner';
import { Text } from './text/Text';
import { ThemeProvider } from './theme';

const draw = (part: ReactNode) => render(<ThemeProvider>{part}</ThemeProvider>).container.innerHTML;
const unknown = 'glitter' as never;

test.each([
  { name: 'a text', part: <Text tone={unknown} />, usual: <Text /> },
  { name: 'a button', part: <Button variant={unknown} size={unknown} />, usual: <Button /> },
  { name: 'a chip', part: <Chip label="" tone={unknown} />, usual: <Chip label="" /> },
  { name: 'a banner', part: <Banner tone={unknown} />, usual: <Banner /> },
  {
    name: 'a streak',
    part: <StreakBadge days={1} todayDone size={unknown} />,
    usual: <StreakBadge days={1} todayDone />,
  },
])('$name of a kind that the kit lacks looks as usual', ({ part, usual }) => {
  expect(draw(part)).toBe(draw(usual));
});
