import { View } from 'react-native';
import { Banner, ErrorState } from '#/ui';
import { space } from '#/ui/theme';
import { SlowLoad } from './grid/SlowLoad';
import type { CalendarData } from './queries';

type Props = { data: CalendarData; isList: boolean };

/** What keeps the lessons below from being those of the school. */
export function LoadState({ data: { isLoading, isError, isStale, refetch }, isList }: Props) {
  // The list has a shape to wait in. Empty days look free.
  if (isLoading) return !isList && <SlowLoad />;
  if (!isError && !isStale) return null;
  return (
    <View style={{ paddingHorizontal: space.md, paddingBottom: space.sm }}>
      {isError ? (
        <ErrorState compact message="Nie udało się pobrać lekcji." onRetry={refetch} />
      ) : (
        <Banner tone="warn" action={{ label: 'Spróbuj ponownie', onPress: refetch }}>
          Nie udało się odświeżyć, widać ostatnie dane.
        </Banner>
      )}
    </View>
  );
}
