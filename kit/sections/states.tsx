import { useState } from 'react';
import { AllDone, Button, EmptyState, ErrorState, FilterChips, QueryState, Section, Skeleton, Text } from '#/ui';
import Part from '../Part';

const FILTERS = [
  { id: 'all', label: 'Wszystkie' },
  { id: 'unread', label: 'Nieprzeczytane', count: 5 },
  { id: 'groups', label: 'Grupy', count: 0 },
];

const nothing = () => {};

export default function States() {
  const [filter, setFilter] = useState('all');
  return (
    <>
      <Part name="Section" stack>
        <Section first title="Najbliższe lekcje" action={<Button size="sm" variant="ghost" label="Wszystkie" />}>
          <Text>Treść w panelu</Text>
        </Section>
        <Section bare title="Bez panelu">
          <Text>Treść bez panelu</Text>
        </Section>
      </Part>
      <Part name="FilterChips" stack>
        <FilterChips items={FILTERS} value={filter} onChange={setFilter} accessibilityLabel="Rozmowy" />
      </Part>
      <Part name="Skeleton" stack>
        <Skeleton />
      </Part>
      <Part name="ErrorState" stack>
        <ErrorState onRetry={nothing} />
        <ErrorState compact message="Nie udało się pobrać wyników." />
      </Part>
      <Part name="EmptyState" stack>
        <EmptyState
          title="Nie masz jeszcze rozmów"
          text="Napisz do nauczyciela albo do grupy."
          action={<Button label="Nowa rozmowa" icon="plus" />}
        />
      </Part>
      <Part name="AllDone" stack>
        <AllDone>Wszystko ocenione</AllDone>
      </Part>
      <Part name="QueryState: failed, empty" stack>
        <QueryState isLoading={false} error={new TypeError('Failed to fetch')} onRetry={nothing} />
        <QueryState isLoading={false} isEmpty />
      </Part>
    </>
  );
}
