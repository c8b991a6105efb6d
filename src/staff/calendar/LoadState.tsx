import { Banner, ErrorState } from '../../ui';
import { SlowLoad } from './grid/SlowLoad';
import type { CalendarData } from './queries';

/** What keeps the lessons below from being those of the school. */
export function LoadState({ data: { isLoading, isError, isStale, refetch } }: { data: CalendarData }) {
  if (isError) return <ErrorState compact message="Nie udało się pobrać lekcji." onRetry={refetch} />;
  if (isStale)
    return (
      <Banner tone="warn" action={{ label: 'Spróbuj ponownie', onPress: refetch }}>
        Nie udało się odświeżyć, widać ostatnie dane.
      </Banner>
    );
  return isLoading && <SlowLoad />;
}
