import { StyleSheet, View } from 'react-native';
import { MONO, space, useTheme } from '../theme';
import { parseMarkdown, type Line, type Run } from './markdown-lite';
import { Text } from './Text';
import { keepWords } from './words';

type MarkdownLiteProps = {
  text: string | undefined;
  /** Smaller headings, for use inside cards and panels. */
  compact?: boolean;
};

/** Short texts with headings, lists, simple tables, bold and code. Lesson content has an engine of its own. */
export function MarkdownLite({ text = '', compact = false }: MarkdownLiteProps) {
  return (
    <View style={styles.column}>
      {parseMarkdown(text).map((line, index) => (
        <LineView key={index} line={line} compact={compact} first={index === 0} />
      ))}
    </View>
  );
}

function LineView({ line, compact, first }: { line: Line; compact: boolean; first: boolean }) {
  const { c } = useTheme();
  if (line.kind === 'heading') {
    return (
      <Text variant={compact ? 'row' : 'section'} tone="hi" style={{ marginTop: first ? 0 : space.sm }}>
        {line.text}
      </Text>
    );
  }
  if (line.kind === 'item') {
    return (
      <View accessible style={styles.item}>
        <Text aria-hidden={line.marker === '•'} tone="muted2" style={{ minWidth: line.marker === '•' ? 10 : 18 }}>
          {line.marker}
        </Text>
        <Text style={styles.fill}>
          <Runs runs={line.runs} />
        </Text>
      </View>
    );
  }
  if (line.kind === 'row') {
    return (
      <View style={[styles.row, { borderBottomColor: c.line }]}>
        {line.cells.map((runs, index) => (
          <Text key={index} weight={index === 0 ? 600 : 400} style={styles.fill}>
            <Runs runs={runs} />
          </Text>
        ))}
      </View>
    );
  }
  return (
    <Text tone="text2">
      <Runs runs={line.runs} />
    </Text>
  );
}

function Runs({ runs }: { runs: Run[] }) {
  const { c } = useTheme();
  const code = { color: c.infoFg, fontFamily: MONO };
  return runs.map(({ kind, text }, index) => {
    if (kind === 'plain') return keepWords(text);
    return (
      <Text key={index} weight={700} style={kind === 'code' && code}>
        {text}
      </Text>
    );
  });
}

const styles = StyleSheet.create({
  column: { gap: 4 },
  item: { flexDirection: 'row', gap: 8, paddingLeft: 4 },
  row: { flexDirection: 'row', gap: 8, paddingVertical: 4, borderBottomWidth: 1 },
  fill: { flex: 1 },
});
