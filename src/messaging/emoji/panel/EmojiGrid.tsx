import type { ComponentProps, Ref } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useStore } from '#/api/store';
import { Pressable, Text } from '#/ui';
import { useTheme } from '#/ui/theme';
import { PEOPLE, type EmojiRecord } from '../dataset';
import { EmojiGlyph } from './EmojiGlyph';
import { layoutsOf, CELL_HEIGHT, HEADER_HEIGHT, inTone, sectionOf, type EmojiPanelRow, type EmojiCell } from './rows';
import { skinTonePref, SkinTones } from './SkinTones';

const LONG_PRESS_MS = 350;

type Picking = {
  onPick: (glyph: string) => void;
  /** For an emoji that comes in several skin tones. */
  onHold: (entry: EmojiRecord) => void;
};

type EmojiGridProps = Omit<ComponentProps<typeof EmojiRow>, 'row'> & {
  ref: Ref<FlatList<EmojiPanelRow>>;
  rows: EmojiPanelRow[];
  /** Tells which section is at the top after scrolling. */
  onSection: (section: string) => void;
};

const keyOf = ({ key }: EmojiPanelRow) => key;

/** The heights of its rows are known: a list that measures them takes a slow phone twice as long to draw. */
export function EmojiGrid({ ref, rows, onSection, ...rest }: EmojiGridProps) {
  const layouts = layoutsOf(rows);
  return (
    <FlatList
      ref={ref}
      role="toolbar"
      aria-label="Emoji"
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item }) => <EmojiRow row={item} {...rest} />}
      getItemLayout={(_, index) => layouts[index] ?? { index, length: 0, offset: 0 }}
      initialNumToRender={5}
      maxToRenderPerBatch={4}
      windowSize={7}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={100}
      onScroll={({ nativeEvent }) => {
        const top = nativeEvent.contentOffset.y;
        const first = layouts.find(({ offset, length }) => offset + length > top);
        if (first) onSection(rows[first.index]!.section);
      }}
    />
  );
}

type EmojiRowProps = Picking & {
  row: EmojiPanelRow;
  columns: number;
  /** Shows the skin tones beside the header of people: the panel has no bar for them. */
  hasTones: boolean;
};

function EmojiRow({ row, columns, hasTones, ...picking }: EmojiRowProps) {
  if (row.header) {
    return (
      <View style={styles.header}>
        <Text variant="label" tone="muted3" upper role="heading" style={styles.name}>
          {row.header}
        </Text>
        {hasTones && row.section === sectionOf(PEOPLE) && <SkinTones />}
      </View>
    );
  }
  return (
    <View style={styles.row}>
      {Array.from({ length: columns }, (_, column) => {
        const cell = row.cells[column];
        return cell ? <Cell key={column} cell={cell} {...picking} /> : <View key={column} style={styles.cell} />;
      })}
    </View>
  );
}

function Cell({ cell, onPick, onHold }: Picking & { cell: EmojiCell }) {
  const { c } = useTheme();
  const { entry } = cell;
  const glyph = inTone(cell, useStore(skinTonePref));
  return (
    <Pressable
      quickTaps="emoji"
      role="button"
      aria-label={entry?.n ?? glyph}
      accessibilityHint={entry?.v && 'Przytrzymaj, aby wybrać odcień skóry'}
      onPress={() => onPick(glyph)}
      onLongPress={entry?.v && (() => onHold(entry))}
      delayLongPress={LONG_PRESS_MS}
      style={({ pressed }) => [styles.cell, pressed && { backgroundColor: c.hover }]}
    >
      <EmojiGlyph>{glyph}</EmojiGlyph>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', height: HEADER_HEIGHT, paddingTop: 4 },
  name: { flex: 1, letterSpacing: 0.7 },
  row: { flexDirection: 'row', gap: 2 },
  cell: { flex: 1, height: CELL_HEIGHT, alignItems: 'center', justifyContent: 'center', borderRadius: 9 },
});
