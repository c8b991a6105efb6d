import { ErrorState, Skeleton } from '#/ui';
import type { useStoredAbsence } from './queries';

type Props = { stored: ReturnType<typeof useStoredAbsence>; rows: number };

/** In place of who was there, while that is being read or can't be. */
export const UnknownAbsence = ({ stored: { hasFailed, refetch }, rows }: Props) =>
  hasFailed ? (
    <ErrorState compact message="Nie udało się pobrać obecności." onRetry={() => void refetch()} />
  ) : (
    <Skeleton rows={rows} height={56} />
  );
