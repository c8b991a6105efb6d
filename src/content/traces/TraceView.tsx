import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { announce } from '../../platform/announce';
import { Button, MONO, Text } from '../../ui';
import { radius, useTheme } from '../../ui/theme';
import { CodeLines } from '../code/CodeLines';
import type { ScreenAnchor, TraceScreen } from '../screens/types';
import { createTrace, type TraceModel } from './cursor';

const placeOf = ({ index, count }: TraceModel) => `Krok ${index + 1} z ${count}`;

/** Code that runs step by step, as somebody at a desk would follow it with a finger. It starts at the anchor. */
export function TraceView({ screen, anchor }: { screen: TraceScreen; anchor?: ScreenAnchor }) {
  const { c } = useTheme();
  const [trace, setTrace] = useState(() => createTrace(screen, anchor?.step));
  const go = (to: TraceModel) => {
    setTrace(to);
    announce(`${placeOf(to)}. ${to.note}`);
  };

  const marked = new Set(trace.lines);
  if (anchor?.line !== undefined) marked.add(anchor.line);
  return (
    <View style={styles.view}>
      {screen.code?.trim() && <CodeLines code={screen.code} language={screen.language} marked={marked} />}
      {trace.note !== '' && <Text tone="text2">{trace.note}</Text>}
      {trace.state.length > 0 && (
        <View style={[styles.state, { backgroundColor: c.surface, borderColor: c.line }]}>
          {trace.state.map(({ name, value }, index) => (
            <View key={index} style={styles.variable}>
              <Text tone="info" style={[styles.code, styles.name]}>
                {name}
              </Text>
              <Text style={[styles.code, styles.fill]}>{value}</Text>
            </View>
          ))}
        </View>
      )}
      {trace.count > 0 && (
        <View style={styles.steps}>
          <Button variant="ghost" label="Wstecz" disabled={trace.isFirst} onPress={() => go(trace.prev())} />
          <Text variant="caption" tone="muted3" align="center" style={styles.fill}>
            {placeOf(trace)}
          </Text>
          <Button label="Dalej" disabled={trace.isLast} onPress={() => go(trace.next())} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  view: { gap: 10 },
  state: { gap: 4, paddingVertical: 8, paddingHorizontal: 12, borderWidth: 1, borderRadius: radius.panel },
  variable: { flexDirection: 'row', gap: 12 },
  code: { fontFamily: MONO, fontSize: 12.5 },
  name: { width: 90 },
  fill: { flex: 1 },
  steps: { flexDirection: 'row', alignItems: 'center', gap: 10 },
});
