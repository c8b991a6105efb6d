import { ScrollView, StyleSheet, View } from 'react-native';
import { EdgeFade, useEndFade, useFontScale } from '#/ui';
import { fontScaleCap, radius, useTheme } from '#/ui/theme';
import type { MarkdownBlock } from '../markdown/types';
import { NoteInline } from './NoteInline';

type ColumnWidthOptions = { min?: number; max?: number; perChar?: number };

/** Longer texts wrap instead of widening their column. */
const WRAPS_AT = 22;
const CELL_MARGINS = 20;
/** Code and bold letters are wider. */
const CODE = 1.12;
const HEADER = 1.15;

const largest = (sizes: readonly number[]) => sizes.reduce((most, size) => Math.max(most, size), 0);

/** Estimates the widths of a table's columns from their longest words and texts. */
export function columnWidths(
  header: readonly string[],
  rows: readonly (readonly string[])[],
  { min = 84, max = 200, perChar = 7.2 }: ColumnWidthOptions = {},
): number[] {
  const widthOf = (cell: string, stretch: number) => {
    const text = cell.replace(/\*\*|`/g, '');
    const longestWord = largest(text.split(/\s+/).map((word) => word.length));
    const letters = Math.max(Math.min(text.length, WRAPS_AT), longestWord + 1);
    return letters * perChar * stretch * (cell.includes('`') ? CODE : 1);
  };
  return header.map((title, column) => {
    const cells = rows.map((row) => widthOf(row[column] ?? '', 1));
    const widest = largest([widthOf(title, HEADER), ...cells]) + CELL_MARGINS;
    return Math.round(Math.min(max, Math.max(min, widest)));
  });
}

type NoteTableProps = { table: Extract<MarkdownBlock, { kind: 'table' }> };

/** A table keeps its columns readable and scrolls sideways where they don't fit. */
export function NoteTable({ table: { header, align, rows } }: NoteTableProps) {
  const { c } = useTheme();
  const fontScale = useFontScale();
  const { overflows, hasMore, onLayout, scroller } = useEndFade();
  const scale = Math.min(fontScale, fontScaleCap.body);
  const widths = columnWidths(header, rows, { max: 200 * Math.min(scale, 1.4), perChar: 7.2 * scale });
  const label = `Tabela, ${header.length} kolumn, ${rows.length} wierszy${overflows ? ', przewiń w bok' : ''}`;

  const drawRow = (cells: string[], isHeader = false) =>
    cells.map((text, column) => (
      <View
        key={column}
        style={[styles.cell, { width: widths[column] }, column > 0 && { borderLeftWidth: 1, borderColor: c.line }]}
      >
        <NoteInline
          text={text}
          size={13}
          line={19}
          align={align[column] ?? 'left'}
          weight={isHeader ? 600 : 400}
          color={isHeader ? c.textHi : c.text}
        />
      </View>
    ));

  return (
    <View onLayout={onLayout} style={[styles.frame, { borderColor: c.line, backgroundColor: c.surface }]}>
      <ScrollView
        {...scroller}
        nestedScrollEnabled
        role="group"
        aria-label={label}
        contentContainerStyle={styles.content}
      >
        <View style={styles.rows}>
          <View style={[styles.row, { borderBottomWidth: 1, borderColor: c.border, backgroundColor: c.fill }]}>
            {drawRow(header, true)}
          </View>
          {rows.map((cells, index) => (
            <View key={index} style={[styles.row, index > 0 && { borderTopWidth: 1, borderColor: c.line }]}>
              {drawRow(cells)}
            </View>
          ))}
        </View>
      </ScrollView>
      {hasMore && <EdgeFade edge="right" />}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { borderWidth: 1, borderRadius: radius.panel, overflow: 'hidden' },
  content: { minWidth: '100%' },
  rows: { flex: 1 },
  row: { flexDirection: 'row' },
  cell: { paddingHorizontal: 10, paddingVertical: 8 },
});
