import { ScrollView, StyleSheet, View } from 'react-native';
import { EdgeFade, useFontScale } from '#/ui';
import { useEndFade } from '#/ui/page/end-fade';
import { fontScaleCap, radius, useTheme } from '#/ui/theme';
import type { MarkdownBlock } from '../markdown/types';
import { columnWidths } from './columns';
import { NoteInline } from './NoteInline';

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
