import type { ComponentProps, Ref } from 'react';
import { FlatList } from 'react-native';
import { EmojiRow } from './EmojiRow';
import { layoutsOf, type EmojiPanelRow } from './rows';

type EmojiGridProps = Omit<ComponentProps<typeof EmojiRow>, 'row'> & {
  ref: Ref<FlatList<EmojiPanelRow>>;
  rows: EmojiPanelRow[];
  /** Tells which section is at the top after scrolling. */
  onSection: (section: string) => void;
};

const keyOf = ({ key }: EmojiPanelRow) => key;

/** Its rows know their heights, so it is drawn at once: a list that measures them would take a slow phone twice as long. */
export function EmojiGrid({ ref, rows, onSection, ...rest }: EmojiGridProps) {
  const layouts = layoutsOf(rows);
  return (
    <FlatList
      ref={ref}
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
