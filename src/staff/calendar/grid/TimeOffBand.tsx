import { StyleSheet, View } from 'react-native';
import { Text } from '#/ui';
import { useTheme } from '#/ui/theme';
import { topOf, type DayRecord } from './geometry';

const LABEL_HEIGHT = 24;

type Props = {
  period: DayRecord['off'][number];
  hourHeight: number;
  /** Where the day first shows: a long period says there what it is, not at midnight. */
  initialTop: number;
  narrow: boolean;
};

export function TimeOffBand({ period: { from, to, label }, hourHeight, initialTop, narrow }: Props) {
  const { c } = useTheme();
  const top = topOf(from, hourHeight);
  const height = topOf(to - from, hourHeight);
  const above = initialTop - top;
  const paddingTop = above > 0 && above + LABEL_HEIGHT < height ? above : 0;
  return (
    <View style={[styles.band, { top, height, paddingTop, backgroundColor: c.dangerBg, borderColor: c.dangerBd }]}>
      {!narrow && (
        <Text variant="micro" tone="danger" numberOfLines={1} style={styles.label}>
          {label}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  band: {
    position: 'absolute',
    left: 2,
    right: 2,
    opacity: 0.55,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: 6,
    pointerEvents: 'none',
  },
  label: { margin: 4 },
});
