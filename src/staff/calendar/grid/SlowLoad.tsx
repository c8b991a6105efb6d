import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useTheme } from '#/ui/theme';

const PATIENCE_MS = 400;

/** Says that the days only look free because their lessons are still on the way. */
export function SlowLoad() {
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
