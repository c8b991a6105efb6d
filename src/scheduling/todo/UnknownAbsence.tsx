import { ErrorState, Skeleton, useReadOut } from '#/ui';
import type { useStoredAbsence } from './queries';

type Props = { stored: ReturnType<typeof useStoredAbsence>; rows: number };

/** In place of who was there, while that is being read or can't be. */
export function UnknownAbsence({ stored: { hasFailed, refetch }, rows }: Props) {
  const failure = hasFailed ? 'Nie udało się pobrać obecności.' : null;
  useReadOut(failure, true);
  return failure ? (
    <ErrorState compact message={failure} onRetry={() => void refetch()} />
  ) : (
    <Skeleton rows={rows} height={56} />
  );
}
