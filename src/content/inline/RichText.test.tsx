import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { ThemeProvider } from '#/ui/theme';
import { RichText } from './RichText';

test('a link hands its address over, and the browser stays on the page', () => {
  const onLink = vi.fn();
  render(<RichText note text="Zobacz [opis](https://pelvan.pl/a)." onLink={onLink} />, { wrapper: ThemeProvider });
  const link = screen.getByRole('link', { name: 'opis' });
  const leaves = fireEvent.click(link);
  expect(onLink).toHaveBeenCalledExactlyOnceWith('https://pelvan.pl/a');
  expect(leaves).toBe(false);
});
