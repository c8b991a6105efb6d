import { use } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon, Text, useFontScale } from '#/ui';
import { fontScaleCap, useTheme } from '#/ui/theme';
import type { MarkdownBlock } from '../markdown/types';
import { NoteSize } from './NoteInline';

type ItemMarkerProps = {
  list: Extract<MarkdownBlock, { kind: 'list' }>;
  place: number;
  /** The number of lists around the item's own list. */
  depth: number;
  /** The item's text has the number too. */
  isSaid: boolean;
};

/** The number, bullet or checkbox of a list item. */
export function ItemMarker({ list: { ordered, start, items }, place, depth, isSaid }: ItemMarkerProps) {
  const { size, line } = use(NoteSize);
  const fontScale = useFontScale();
  // The marker has to match the text next to it, which follows the reader's font size.
  const scale = Math.min(fontScale, fontScaleCap.body);
  const task = items[place]?.task ?? null;
  if (task !== null) return <TaskBox done={task} height={line * scale} />;

  const look = { fontSize: size, lineHeight: line };
  if (!ordered) {
    return (
      <Text aria-hidden tone="muted2" align="center" style={[look, { width: 14 * scale }]}>
        {depth % 2 === 0 ? '•' : '◦'}
      </Text>
    );
  }
  // As wide as the highest number, so that all texts line up. Digits have no common width: there is room for the widest.
  const digits = `${start + items.length - 1}`.length;
  const width = Math.max(24, Math.ceil((0.68 * digits + 0.33) * size * scale));
  return (
    <Text aria-hidden={isSaid} tone="muted" weight={600} align="right" style={[look, { width }]}>
      {start + place}.
    </Text>
  );
}

function TaskBox({ done, height }: { done: boolean; height: number }) {
  const { c } = useTheme();
  const look = done ? { borderColor: c.okFg, backgroundColor: c.okBg } : { borderColor: c.border2 };
  return (
    <View
      accessible
      role="checkbox"
      aria-checked={done}
      aria-label={done ? 'Zrobione' : 'Do zrobienia'}
      style={[styles.task, { height }]}
    >
      <View style={[styles.box, look]}>{done && <Icon name="check" size={11} color={c.okFg} strokeWidth={2.8} />}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  task: { width: 22, alignItems: 'center', justifyContent: 'center' },
  box: { width: 16, height: 16, alignItems: 'center', justifyContent: 'center', borderWidth: 1.5, borderRadius: 4 },
});
