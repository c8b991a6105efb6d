import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, test } from 'vitest';
import { ThemeProvider } from '../theme';
import { Stepper } from './Stepper';

function Length({ from = 45, max = 90 }) {
  const [value, setValue] = useState(from);
  return <Stepper label="Długość" value={value} onChange={setValue} min={15} max={max} step={15} suffix="min" />;
}

const tap = (name: string, times: number) =>
  act(() => {
    for (let tapped = 0; tapped < times; tapped++) fireEvent.click(screen.getByRole('button', { name }));
  });

test('taps that come before the first of them is drawn all count, up to the end', () => {
  render(<Length />, { wrapper: ThemeProvider });
  tap('Zwiększ: długość', 2);
  expect(screen.getByText('75 min')).toBeDefined();
  tap('Zmniejsz: długość', 9);
  expect(screen.getByText('15 min')).toBeDefined();
});

test('a value beyond the limits comes back one step at a time', () => {
  render(<Length from={90} max={60} />, { wrapper: ThemeProvider });
  tap('Zmniejsz: długość', 1);
  expect(screen.getByText('75 min')).toBeDefined();
});
