/*
 * Shows code line by line with numbers, highlights the marked lines and scrolls to the current
 * one. The code is made printable and split into lines of tokens, and each line becomes a row with
 * its number and its coloured tokens. Marking and scrolling are independent: a line can be current
 * without being marked. An empty line has no tokens and gets a space, so that its row still holds
 * text.
 */
import { ScrollView, StyleSheet, View, type TextStyle } from 'react-native';
import { MONO, Text, useEndFade, useFontScale, useReveal } from '#/ui';
import { fontScaleCap, radius, useTheme, type ColorKey } from '#/ui/theme';
import { printable } from './text';
import { tokenizeLines, type CodeTokenKind } from './tokenize';

/**
 * Kept apart from the colours of `CodeBlock`, because `tokenizeLines` has its own kinds, such as
 * `type`.
 */
const COLORS: Record<CodeTokenKind, ColorKey> = {
  keyword: 'accentFg',
  string: 'okFg',
  comment: 'muted3',
  number: 'warnFg',
  type: 'infoFg',
  plain: 'text',
};

type CodeLinesProps = {
  code: string;
  language?: string;
  /** The numbers of the highlighted lines, from 1. */
  marked: ReadonlySet<number>;
  /** The line to scroll to, at first and whenever it changes. */
  current?: number;
};

/** Code with line numbers, for lessons that explain it line by line. */
export function CodeLines({ code, language, marked, current }: CodeLinesProps) {
  const { c } = useTheme();
  const fontScale = useFontScale();
  const { onLayout, scroller } = useEndFade();
  // The ref goes to the one row whose number equals `current`. Without a current line, or with a
  // number beyond the last, no row gets it.
  const currentLine = useReveal(current, true);
  const lines = tokenizeLines(printable(code), language);
  // The column grows with the font so that numbers still fit, but no further than the cap for body
  // text: 28 at scale 1, and 28 times the cap at most.
  const numberWidth = 28 * Math.min(fontScale, fontScaleCap.body);
  return (
    <View onLayout={onLayout} style={[styles.frame, { backgroundColor: c.surface, borderColor: c.line }]}>
      <ScrollView {...scroller} role="group" aria-label="Kod" contentContainerStyle={styles.content}>
        <View style={styles.lines}>
          {lines.map((tokens, index) => {
            // Counted from 1, as `marked` and `current` are.
            const number = index + 1;
            // A marked row is a labelled group that says its number, so the printed number is
            // hidden from screen readers. Other rows are read as one element, number included.
            const isMarked = marked.has(number);
            return (
              <View
                key={number}
                ref={number === current ? currentLine : undefined}
                // One stop for a screen reader, with its number.
                accessible={!isMarked}
                role={isMarked ? 'group' : undefined}
                aria-label={isMarked ? `Linia ${number}, wskazana` : undefined}
                style={[styles.line, isMarked && { backgroundColor: c.moveBg }]}
              >
                <Text aria-hidden={isMarked} tone="muted3" style={[styles.code, { width: numberWidth }]}>
                  {number}
                </Text>
                <Text style={styles.code}>
                  {tokens.length === 0 && ' '}
                  {tokens.map(({ kind, text }, token) => (
                    <Text key={token} tone="inherit" style={[styles.code, { color: c[COLORS[kind]] }]}>
                      {text}
                    </Text>
                  ))}
                </Text>
              </View>
            );
          })}
        </View>
      </ScrollView>
    </View>
  );
}

/**
 * Shared by the number and the tokens, so that both sides of a row keep the same line height.
 */
const code: TextStyle = { fontFamily: MONO, fontSize: 12.5, lineHeight: 19 };

const styles = StyleSheet.create({
  code,
  frame: { borderWidth: 1, borderRadius: radius.panel, overflow: 'hidden' },
  // Short lines are highlighted up to the edge as well.
  content: { minWidth: '100%' },
  lines: { flexGrow: 1, paddingVertical: 8 },
  line: { flexDirection: 'row', paddingHorizontal: 10 },
});
