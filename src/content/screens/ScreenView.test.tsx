/*
 * Sends a screen of the unknown type MODEL through toFragmentBody and ScreenView. Reading keeps
 * the type as text, and drawing falls back to MediaView, which shows the alt.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { ThemeProvider } from '#/ui/theme';
import { toFragmentBody } from './read';
import { ScreenView } from './ScreenView';

test('a screen of a type to come shows its description', () => {
  const [sent] = toFragmentBody({ screens: [{ id: 'a', type: 'MODEL', alt: 'Czworościan z kartonu' }] }).screens!;
  render(<ScreenView screen={sent!} />, { wrapper: ThemeProvider });
  expect(screen.getByText('Czworościan z kartonu')).toBeTruthy();
});
