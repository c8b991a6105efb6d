import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { EdgeFade, MONO, Text, useEndFade, useFontScale } from '#/ui';
import { font, fontScaleCap, radius, useTheme } from '#/ui/theme';
import { gapLines, sentenceOf, unbroken, type GapLine } from './rules';

type Gaps = {
  drawGap: (gap: number) => ReactNode;
  /** What is read out in its place, within the sentence. */
  heardAt: (gap: number) => string;
};

/** Prose wraps to the width. Code keeps its lines and scrolls sideways. */
export function GapText({ text, isCode, ...gaps }: Gaps & { text: string; isCode: boolean }) {
  if (!isCode) {
    return (
      <View style={styles.prose}>
        {gapLines(text, false).map((line, index) => (
          <ProseLine key={index} line={line} {...gaps} />
        ))}
      </View>
    );
  }
  return (
    <CodeFrame>
      {gapLines(text, true).map((line, index) => (
        <CodeLine key={index} line={line} {...gaps} />
      ))}
    </CodeFrame>
  );
}

type LineProps = Gaps & { line: GapLine };

/** Lies beneath the words of a line: they would be read one by one. */
const Sentence = ({ line, heardAt }: Omit<LineProps, 'drawGap'>) => (
  <Text style={styles.heard}>{sentenceOf(line, heardAt)}</Text>
);

function ProseLine({ line, drawGap, heardAt }: LineProps) {
  const space = BETWEEN_WORDS * Math.min(useFontScale(), fontScaleCap.body);
  if (line.segments.length === 0) return <View style={styles.proseBreak} />;
  return (
    <View style={[styles.proseLine, { columnGap: space }]}>
      <Sentence line={line} heardAt={heardAt} />
      {unbroken(line.segments).map((run, index) => (
        <View key={index} style={styles.proseLine}>
          {run.map((segment, place) => {
            const next = run[place + 1];
            return (
              // The space comes last: what wraps begins where the column does.
              <View key={place} style={[styles.piece, next && !next.glue && { marginRight: space }]}>
                {segment.kind === 'gap' ? (
                  drawGap(segment.index)
                ) : (
                  <Text aria-hidden style={styles.word}>
                    {segment.text}
                  </Text>
                )}
              </View>
            );
          })}
        </View>
      ))}
    </View>
  );
}

function CodeLine({ line, drawGap, heardAt }: LineProps) {
  const { indent, segments } = line;
  if (segments.length === 0) return <Text style={styles.code}> </Text>;
  return (
    <View style={styles.codeLine}>
      <Sentence line={line} heardAt={heardAt} />
      {indent > 0 && (
        <Text aria-hidden style={styles.code}>
          {' '.repeat(indent)}
        </Text>
      )}
      {segments.map((segment, index) =>
        segment.kind === 'gap' ? (
          <View key={index} style={styles.codeGap}>
            {drawGap(segment.index)}
          </View>
        ) : (
          <Text key={index} aria-hidden style={styles.code}>
            {segment.text}
          </Text>
        ),
      )}
    </View>
  );
}

function CodeFrame({ children }: { children: ReactNode }) {
  const { c } = useTheme();
  const { hasMore, onLayout, scroller } = useEndFade();
  return (
    <View onLayout={onLayout} style={[styles.frame, { backgroundColor: c.fill, borderColor: c.line }]}>
      <ScrollView
        {...scroller}
        role="group"
        aria-label="Kod"
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.codeLines}
      >
        {children}
      </ScrollView>
      {hasMore && <EdgeFade edge="right" color={c.fill} />}
    </View>
  );
}

const BETWEEN_WORDS = 5;

const styles = StyleSheet.create({
  prose: { gap: 10 },
  proseLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', maxWidth: '100%', rowGap: 6 },
  piece: { flexShrink: 1 },
  proseBreak: { height: 13 },
  heard: { ...StyleSheet.absoluteFill, overflow: 'hidden', color: 'transparent', userSelect: 'none' },
  word: { fontFamily: font(500), fontSize: 17, lineHeight: 26 },
  frame: { borderWidth: 1, borderRadius: radius.panel, overflow: 'hidden' },
  codeLines: { flexDirection: 'column', gap: 6, padding: 14 },
  codeLine: { flexDirection: 'row', alignItems: 'center' },
  codeGap: { marginHorizontal: 2 },
  code: { fontFamily: MONO, fontSize: 14, lineHeight: 21 },
});
