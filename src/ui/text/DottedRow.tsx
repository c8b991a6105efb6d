import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useFontScale } from '#/platform/reading/font-scale';
import { fontScaleCap } from '../theme';
import { Text } from './Text';

const DOT_WIDTH = 12;

/** Small facts that are more than text, with a "·" between two that stand on one line. */
export function DottedRow({ children }: { children: ReactNode }) {
  const width = DOT_WIDTH * Math.min(useFontScale(), fontScaleCap.label);
  const parts = Children.toArray(children);
  // Of most messages in a long conversation only the time is told.
  if (parts.length === 1) return parts[0];
  return (
    <View style={styles.window}>
      {/* Each begins with its dot. Those that begin a line lie outside. */}
      <View style={[styles.row, { marginLeft: -width }]}>
        {parts.map((part, index) => (
          <View key={index} style={styles.part}>
            <Text aria-hidden variant="label" tone="muted3" align="center" style={{ width }}>
              {index > 0 && '·'}
            </Text>
            {part}
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  window: { overflow: 'hidden' },
  row: { flexDirection: 'row', flexWrap: 'wrap' },
  part: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
});
