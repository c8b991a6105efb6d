/*
 * Shows code as coloured pieces of text in a frame that scrolls sideways. The code is first made
 * printable, then split by `highlightCode` into pieces with a kind, and each kind picks its colour
 * from the theme. While more lies to the right, a fade covers that edge.
 */
import { ScrollView, StyleSheet, View, type TextStyle } from 'react-native';
import { EdgeFade, MONO, Text, useEndFade } from '#/ui';
import { radius, useTheme, type ColorKey } from '#/ui/theme';
import { highlightCode, type HighlightKind } from './highlight';
import { printable } from './text';

/**
 * Holds names of theme colours, not colours, so they are looked up at render and follow the theme.
 * A new kind without an entry here fails the type check.
 */
const COLORS: Record<HighlightKind, ColorKey> = {
  plain: 'text',
  kw: 'infoFg',
  str: 'okFg',
  num: 'warnFg',
  com: 'muted3',
};

type CodeBlockProps = {
  code: string;
  size?: number;
  /** For a block on a filled background. */
  surface?: boolean;
};

/** Code whose lines don't wrap but scroll sideways. */
export function CodeBlock({ code, size = 13.5, surface = false }: CodeBlockProps) {
  const { c } = useTheme();
  const { hasMore, onLayout, scroller } = useEndFade();
  // The fade uses this colour too; with another one it would show as a stripe.
  const bg = surface ? c.surface : c.fill;
  // At the default size, 1.55 × 13.5 = 20.925 is rounded to 21.
  const face: TextStyle = { fontFamily: MONO, fontSize: size, lineHeight: Math.round(1.55 * size) };
  return (
    <View onLayout={onLayout} style={[styles.frame, { backgroundColor: bg, borderColor: c.line }]}>
      <ScrollView {...scroller} role="group" aria-label="Kod" contentContainerStyle={styles.content}>
        <Text style={face}>
          {highlightCode(printable(code)).map(({ kind, text }, index) => (
            <Text
              key={index}
              tone="inherit"
              style={[face, { color: c[COLORS[kind]] }, kind === 'com' && styles.comment]}
            >
              {text}
            </Text>
          ))}
        </Text>
      </ScrollView>
      {hasMore && <EdgeFade edge="right" color={bg} />}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { borderWidth: 1, borderRadius: radius.panel, overflow: 'hidden' },
  content: { paddingHorizontal: 14, paddingVertical: 12 },
  comment: { fontStyle: 'italic' },
});
