import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MONO, Text } from '#/ui';
import { radius, useTheme } from '#/ui/theme';
import type { TraceModel } from './cursor';

/** What happens at a step, and what the variables hold by then. */
export function StepDetails({ trace: { note, state } }: { trace: TraceModel }) {
  const { c } = useTheme();
  // As high as the highest step so far: the buttons below stay under the thumb.
  const [height, setHeight] = useState(0);
  return (
    <View
      style={[styles.details, { minHeight: height }]}
      onLayout={({ nativeEvent }) => setHeight(Math.max(height, nativeEvent.layout.height))}
    >
      {note !== '' && <Text tone="text2">{note}</Text>}
      {state.length > 0 && (
        <View style={[styles.state, { backgroundColor: c.surface, borderColor: c.line }]}>
          {state.map(({ name, value }, index) => (
            <View key={index} style={styles.variable}>
              <Text tone="info" style={[styles.code, styles.name]}>
                {name}
              </Text>
              <Text style={[styles.code, styles.value]}>{value}</Text>
            </View>
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  details: { gap: 10 },
  state: { gap: 4, paddingVertical: 8, paddingHorizontal: 12, borderWidth: 1, borderRadius: radius.panel },
  variable: { flexDirection: 'row', gap: 12 },
  code: { fontFamily: MONO, fontSize: 12.5 },
  name: { width: 90 },
  value: { flex: 1 },
});
