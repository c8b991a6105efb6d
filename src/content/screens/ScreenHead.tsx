import { StyleSheet, View } from 'react-native';
import { useTheme } from '#/ui/theme';

const MOST_SEGMENTS = 12;

/** The progress through the screens of a fragment. `current` counts from 1. */
export function ScreenHead({ current, total }: { current: number; total: number }) {
  const { c } = useTheme();
  const max = Math.max(1, total);
  return (
    <View
      accessible
      role="progressbar"
      aria-label="Ekrany tematu"
      aria-valuemin={0}
      aria-valuemax={max}
      aria-valuenow={current}
      aria-valuetext={`Ekran ${current} z ${max}`}
      style={styles.row}
    >
      {max > MOST_SEGMENTS ? (
        <View style={[styles.bar, { backgroundColor: c.fill }]}>
          <View
            style={{
              height: '100%',
              width: `${Math.round(100 * Math.min(1, current / max))}%`,
              backgroundColor: c.lime,
            }}
          />
        </View>
      ) : (
        Array.from({ length: max }, (_, segment) => {
          const isReached = segment < current;
          return (
            <View
              key={segment}
              style={[
                styles.bar,
                { backgroundColor: isReached ? c.lime : c.fill, borderColor: isReached ? c.lime : c.line },
                segment !== current - 1 && { borderWidth: 1 },
              ]}
            />
          );
        })
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4, height: 24 },
  bar: { flex: 1, height: 6, borderRadius: 3, overflow: 'hidden' },
});
