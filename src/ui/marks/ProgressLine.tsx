import { StyleSheet, View } from 'react-native';
import { useTheme } from '../theme';

/** How much is done, from 0 to 1. What it means is told by the view around it. */
export function ProgressLine({ value }: { value: number }) {
  const { c } = useTheme();
  const share = Math.round(Math.min(1, Math.max(0, value)) * 100);
  return (
    <View aria-hidden style={[styles.track, { backgroundColor: c.line }]}>
      <View style={[styles.fill, { width: `${share}%`, backgroundColor: c.lime }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { height: 3, borderRadius: 2, overflow: 'hidden' },
  fill: { height: '100%' },
});
