import { ErrorState, Text } from '#/ui';
import { deviceZone, type Instant } from '#/ui/dates';
import type { useFreeTerms } from './queries';
import { RequestTerms } from './RequestTerms';
import type { Term } from './types';

type Props = {
  free: ReturnType<typeof useFreeTerms>;
  chosen?: Instant;
  onChoose: (term: Term) => void;
  emptyText?: string;
};

/** The free terms of a teacher to choose from, or why there are none. */
export function FreeTerms({ free, chosen, onChoose, emptyText }: Props) {
  const { terms, recommended, isLoading, isError, isEmpty, refetch } = free;
  if (isError) return <ErrorState compact message="Nie udało się pobrać wolnych godzin." onRetry={refetch} />;
  if (isLoading || isEmpty) {
    const text = isLoading ? 'Sprawdzanie wolnych godzin…' : emptyText;
    return (
      text && (
        <Text variant="caption" tone="muted">
          {text}
        </Text>
      )
    );
  }
  const isChosen = ({ startsAt }: Term) => chosen !== undefined && Date.parse(startsAt) === new Date(chosen).getTime();
  return (
    <RequestTerms
      terms={terms}
      recommended={recommended}
      zone={deviceZone()}
      chosenStartsAt={terms.find(isChosen)?.startsAt ?? null}
      onChoose={({ startsAt, endsAt }) => onChoose({ startsAt, endsAt })}
      showChosen={false}
    />
  );
}
