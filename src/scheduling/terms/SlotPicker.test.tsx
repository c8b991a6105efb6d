import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useState } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { Text } from '#/ui';
import { ThemeProvider } from '#/ui/theme';
import { listFreeWindowTerms } from '../availability/api';
import { SlotPicker } from './SlotPicker';
import type { Term } from './types';

vi.mock('../availability/api');

const at = (hour: number) => new Date(2030, 2, 4, hour);
const free = (hour: number) => ({ startsAt: at(hour).toISOString(), endsAt: at(hour + 1).toISOString() });

const client = new QueryClient({ defaultOptions: { queries: { retry: false } } });
const person = userEvent.setup();
const press = (role: string, name: string) => person.click(screen.getByRole(role, { name }));
const onChoose = vi.fn();

function Form(props: Partial<Parameters<typeof SlotPicker>[0]>) {
  const [chosen, setChosen] = useState<Term | null>(null);
  const choose = (term: Term | null) => {
    onChoose(term);
    setChosen(term);
  };
  return (
    <SlotPicker
      instructorId="kacper"
      minutes={60}
      enabled
      chosen={chosen}
      onChoose={choose}
      emptyText="Brak wolnych godzin."
      {...props}
    />
  );
}
const show = (props?: Parameters<typeof Form>[0]) =>
  render(
    <QueryClientProvider client={client}>
      <ThemeProvider>
        <Form {...props} />
      </ThemeProvider>
    </QueryClientProvider>,
  );

afterEach(() => {
  client.clear();
  vi.resetAllMocks();
});

test('a free term can be chosen, except the one to be replaced, or any other time', async () => {
  vi.mocked(listFreeWindowTerms).mockResolvedValue({ starts: [free(9), free(12)], recommended: [free(9)] });
  const replaced = at(9).toISOString().replace('Z', '+00:00');
  show({ excludeStartsAt: replaced, customStart: at(15) });

  // The only one on offer.
  await person.click(await screen.findByRole('button', { name: /Wybierz termin/ }));
  await press('radio', 'Własny');
  await press('radio', 'Wolne terminy');
  expect(onChoose.mock.calls).toEqual([[free(12)], [free(15)], [null]]);
});

test('where only free terms count, a failure or a wait is not taken for none', async () => {
  const nothing = Promise.withResolvers<Awaited<ReturnType<typeof listFreeWindowTerms>>>();
  vi.mocked(listFreeWindowTerms).mockRejectedValueOnce(new Error('gone')).mockReturnValue(nothing.promise);
  show({ allowCustom: false, emptyContent: <Text>Odwołaj lekcję</Text> });
  await screen.findByText('Nie udało się pobrać wolnych godzin.');
  await press('button', 'Spróbuj ponownie');
  await screen.findByText('Sprawdzanie wolnych godzin…');
  expect(screen.queryByText('Odwołaj lekcję')).toBeNull();

  nothing.resolve({ starts: [], recommended: [] });
  await screen.findByText('Odwołaj lekcję');
  expect(screen.queryByText('Brak wolnych godzin.')).toBeNull();
});
