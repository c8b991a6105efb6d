import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { announce } from '#/platform/reading/announce';
import { Button, Text, useFontScale, useReveal, MONO } from '#/ui';
import { Scroller } from '#/ui/page/reveal';
import { sentences } from '#/ui/text/sentences';
import { fontScaleCap, useWindowClass, radius, useTheme } from '#/ui/theme';
import { CodeLines } from '../code/CodeLines';
import { createTrace, type TraceModel } from './trace';
import type { ScreenAnchor, TraceScreen } from './types';

/** The share of the screen's height that the code may take. */
const CODE_SHARE = 0.4;
/** What a phone needs beside the code and the variables: the page around them, a note of three lines and the buttons. */
const REST_HEIGHT = 450;
const VARIABLE_HEIGHT = 25;
/** Four lines and a half: whoever sees half a line knows that the code goes on. */
const LEAST_CODE = 94;

const LETTER_WIDTH = 7.6;
/** So many letters the column of names is wide at least. */
const LEAST_NAME = 12;

const placeOf = ({ index, count }: TraceModel) => `Krok ${index + 1} z ${count}`;

/** Walks through code step by step, starting at the anchor. */
export function TraceView({ screen, anchor }: { screen: TraceScreen; anchor?: ScreenAnchor }) {
  const [trace, setTrace] = useState(() => createTrace(screen, anchor?.step));
  const go = (to: TraceModel) => {
    setTrace(to);
    announce(sentences(placeOf(to), to.note));
  };

  const names = (screen.steps ?? []).flatMap(({ state = [] }) => state.map(({ name }) => name));
  const scale = Math.min(useFontScale(), fontScaleCap.body);
  const nameWidth = LETTER_WIDTH * scale * Math.max(LEAST_NAME, ...names.map(({ length }) => length));
  const marked = new Set(trace.lines);
  if (anchor?.line !== undefined) marked.add(anchor.line);
  const { height } = useWindowClass();
  const insets = useSafeAreaInsets();
  const variables = Math.max(0, ...(screen.steps ?? []).map(({ state = [] }) => state.length));
  const room = height - insets.top - insets.bottom - REST_HEIGHT - VARIABLE_HEIGHT * variables;
  const code = useReveal(placeOf(trace), anchor !== undefined);
  return (
    <View style={styles.view}>
      {screen.code?.trim() && (
        // Long code scrolls separately, so that the current line and the buttons are visible together.
        <View ref={code}>
          <Scroller
            nestedScrollEnabled
            style={{ maxHeight: Math.max(LEAST_CODE * scale, Math.min(CODE_SHARE * height, room)) }}
          >
            <CodeLines
              code={screen.code}
              language={screen.language}
              marked={marked}
              current={(trace.isFirst && anchor?.line) || trace.lines[0]}
            />
          </Scroller>
        </View>
      )}
      <StepDetails trace={trace} nameWidth={nameWidth} />
      {trace.count > 0 && (
        <View style={styles.steps}>
          <Button
            variant="ghost"
            label="Wstecz"
            accessibilityLabel="Wstecz: poprzedni krok"
            disabled={trace.isFirst}
            onPress={() => go(trace.prev())}
          />
          <Text variant="caption" tone="muted3" align="center" style={styles.place}>
            {placeOf(trace)}
          </Text>
          <Button
            label="Dalej"
            accessibilityLabel="Dalej: następny krok"
            disabled={trace.isLast}
            onPress={() => go(trace.next())}
          />
        </View>
      )}
    </View>
  );
}

type StepDetailsProps = {
  trace: TraceModel;
  /** Fits the longest name of any step, so that the values stay where they are. */
  nameWidth: number;
};

/** What happens in a step, and the values of the variables after it. */
function StepDetails({ trace: { note, state }, nameWidth }: StepDetailsProps) {
  const { c } = useTheme();
  // As tall as the tallest step so far, so that the buttons below don't move.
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
            <View key={index} accessible style={styles.variable}>
              <Text tone="info" style={[styles.code, styles.name, { width: nameWidth }]}>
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
  view: { gap: 10 },
  steps: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  place: { flex: 1 },
  details: { gap: 10 },
  state: { gap: 4, paddingVertical: 8, paddingHorizontal: 12, borderWidth: 1, borderRadius: radius.panel },
  variable: { flexDirection: 'row', gap: 12 },
  code: { fontFamily: MONO, fontSize: 12.5 },
  name: { maxWidth: '50%' },
  value: { flex: 1 },
});
