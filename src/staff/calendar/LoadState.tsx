import { useEffect, useState } from 'react';
import { View, ActivityIndicator, StyleSheet } from 'react-native';
import { Banner, ErrorState } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import type { CalendarData } from './queries';

type Props = { data: CalendarData; isList: boolean };

/** Says why the lessons below may not be all there are. */
export function LoadState({ data: { isLoading, isFirstLoad, isError, isStale, refetch }, isList }: Props) {
  // A skeleton says so by itself. Empty days look free.
  if (isLoading) return !isList && !isFirstLoad && <SlowLoad />;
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

const PATIENCE_MS = 400;

/** Says that the days only look free because their lessons are still on the way. */
function SlowLoad() {
  const { c } = useTheme();
  const [isSlow, setSlow] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setSlow(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  if (!isSlow) return null;
  return (
    <View accessible role="progressbar" aria-label="Ładowanie" aria-busy style={styles.place}>
      <View style={[styles.badge, { backgroundColor: c.surface, borderColor: c.border }]}>
        <ActivityIndicator size="small" color={c.accentFg} aria-hidden />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Takes no room from the days and lies above them.
  place: { height: 0, alignItems: 'center', zIndex: 1, pointerEvents: 'none' },
  badge: { marginTop: 72, padding: 8, borderWidth: 1, borderRadius: 20 },
});
