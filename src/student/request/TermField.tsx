import { hasFailed, isWaiting } from '#/api/read';
import { RequestTerms } from '#/scheduling/terms/RequestTerms';
import { ErrorState, Text } from '#/ui';
import { deviceZone } from '#/ui/dates';
import type { RequestTerm } from './term';

type Props = Pick<RequestTerm, 'free' | 'term' | 'isWeekly'> & { onChoose: RequestTerm['setTerm'] };

/** The teacher's free terms of the next weeks. */
export function TermField({ free, term, isWeekly, onChoose }: Props) {
  if (isWaiting(free)) return <Note>Sprawdzanie wolnych godzin…</Note>;
  if (hasFailed(free)) {
    return <ErrorState compact message="Nie udało się pobrać wolnych godzin." onRetry={() => void free.refetch()} />;
  }
  if (!free.data) return null;
  if (free.data.starts.length === 0)
    return <Note>Nauczyciel nie ma otwartych godzin w najbliższych czterech tygodniach.</Note>;
  return (
    <RequestTerms
      terms={free.data.starts}
      recommended={free.data.recommended}
      zone={deviceZone()}
      weekly={isWeekly}
      chosenStartsAt={term?.startsAt ?? null}
      onChoose={({ startsAt, endsAt }) => onChoose({ startsAt, endsAt })}
    />
  );
}

const Note = ({ children }: { children: string }) => <Text tone="muted">{children}</Text>;
