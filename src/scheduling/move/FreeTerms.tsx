import { useState } from 'react';
import { readState } from '../../api/read';
import { ErrorState, Text } from '../../ui';
import { addDays, deviceZone } from '../../ui/dates';
import { useFreeWindowTerms } from '../availability/queries';
import type { ScheduledLesson } from '../lessons/types';
import { RequestTerms } from '../terms/RequestTerms';
import { TERM_HORIZON_DAYS, termsWithout } from '../terms/rules';

type Props = { lesson: ScheduledLesson; minutes: number; start: Date; onChoose: (start: Date) => void };

/** Free terms of the lesson's teacher in the next weeks. */
export function FreeTerms({ lesson, minutes, start, onChoose }: Props) {
  const [opened] = useState(() => new Date());
  const free = useFreeWindowTerms({
    instructorId: lesson.instructorId,
    durationMinutes: minutes,
    from: opened.toISOString(),
    to: addDays(opened, TERM_HORIZON_DAYS).toISOString(),
  });
  const { isLoading, isError, refetch } = readState(free);
  const terms = termsWithout(free.data?.starts ?? [], lesson.startsAt);

  if (isError) return <ErrorState compact message="Nie udało się pobrać wolnych godzin." onRetry={refetch} />;
  if (isLoading)
    return (
      <Text variant="caption" tone="muted">
        Sprawdzanie wolnych godzin…
      </Text>
    );
  return (
    <RequestTerms
      terms={terms}
      recommended={free.data?.recommended ?? []}
      zone={deviceZone()}
      chosenStartsAt={terms.find(({ startsAt }) => Date.parse(startsAt) === start.getTime())?.startsAt ?? null}
      onChoose={({ startsAt }) => onChoose(new Date(startsAt))}
      showChosen={false}
    />
  );
}
