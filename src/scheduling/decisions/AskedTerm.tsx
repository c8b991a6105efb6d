import type { ReactNode } from 'react';
import { NAME_TO_COME } from '#/session/people/name-to-come';
import { ErrorState, Text } from '#/ui';
import type { AskedSeries } from '../proposals/queries';
import { termLine } from './texts';

type Props = {
  asked: AskedSeries;
  /** The term of one lesson. */
  children?: ReactNode;
};

/** What the open proposal of a lesson asks for: a whole series, or what stands in here for one lesson. */
export function AskedTerm({ asked: { series, isWaiting, hasFailed, refetch }, children }: Props) {
  if (hasFailed)
    return (
      <ErrorState compact message="Nie udało się sprawdzić, czego dotyczy prośba." onRetry={() => void refetch()} />
    );
  if (isWaiting) return children && <Text weight={500}>{NAME_TO_COME}</Text>;
  return series ? <Text weight={500}>{termLine(series)}</Text> : children;
}
