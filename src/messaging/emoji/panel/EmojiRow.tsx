import { StyleSheet, View } from 'react-native';
import { useStore } from '#/api/store';
import { Pressable, Text } from '#/ui';
import { useTheme } from '#/ui/theme';
import { PEOPLE } from '../groups';
import { skinTonePref } from '../skin-tone';
import type { EmojiRecord } from '../types';
import { EmojiGlyph } from './EmojiGlyph';
import { CELL_HEIGHT, HEADER_HEIGHT, inTone, sectionOf, type EmojiCell, type EmojiPanelRow } from './rows';
import { SkinTones } from './SkinTones';

const LONG_PRESS_MS = 350;

type Picking = {
  onPick: (glyph: string) => void;
  /** For an emoji that comes in several skin tones. */
  onHold: (entry: EmojiRecord) => void;
};

type EmojiRowProps = Picking & {
  row: EmojiPanelRow;
  columns: number;
  /** Beside the header of people, where the skin tones have no place of their own. */
  hasTones: boolean;
};

export function EmojiRow({ row, columns, hasTones, ...picking }: EmojiRowProps) {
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
