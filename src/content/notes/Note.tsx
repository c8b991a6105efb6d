import { useDeferredValue } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { radius, space, useTheme } from '#/ui/theme';
import { CodeBlock } from '../code/CodeBlock';
import type { MarkdownBlock } from '../markdown/types';
import { ItemMarker } from './ItemMarker';
import { NoteInline } from './NoteInline';
import { NoteTable } from './NoteTable';

/** Headings have fixed sizes. Deeper levels look like the last one. */
const HEADINGS = [
  { size: 21, line: 27, above: space.xl },
  { size: 19, line: 25, above: space.lg },
  { size: 16.5, line: 22, above: space.sm },
];

type NoteBlockProps = {
  block: MarkdownBlock;
  /** The number of lists around the block. */
  depth?: number;
  /** What a screen reader says before it. */
  heardFirst?: string;
};

/** A phone's screen reader would stop at the number of an item, and then at its text. */
const numberWithin = ({ ordered, start, items }: Extract<MarkdownBlock, { kind: 'list' }>, place: number) =>
  Platform.OS !== 'web' && ordered && items[place]?.blocks[0]?.kind === 'paragraph' ? `${start + place}.` : undefined;

export function NoteBlock({ block, depth = 0, heardFirst }: NoteBlockProps) {
  const { c } = useTheme();
  switch (block.kind) {
    case 'heading': {
      const { above, ...look } = HEADINGS[Math.min(block.level, HEADINGS.length) - 1]!;
      return (
        <View style={{ marginTop: above, marginBottom: 2 }}>
          <NoteInline {...look} text={block.text} weight={700} color={c.textHi} header={block.level} />
        </View>
      );
    }
    case 'paragraph':
      return <NoteInline text={block.text} heardFirst={heardFirst} />;
    case 'list':
      return (
        <View style={styles.blocks}>
          {block.items.map((item, index) => {
            const number = numberWithin(block, index);
            return (
              <View key={index} style={[styles.item, depth > 0 && styles.nested]}>
                <ItemMarker list={block} place={index} depth={depth} isSaid={number !== undefined} />
                <View style={[styles.blocks, styles.content]}>{drawAll(item.blocks, depth + 1, number)}</View>
              </View>
            );
          })}
        </View>
      );
    case 'quote': {
      const [only, ...others] = block.blocks;
      // A quote of a quote needs no second frame.
      if (only?.kind === 'quote' && others.length === 0) return <NoteBlock block={only} depth={depth} />;
      return (
        <View style={[styles.quote, { borderColor: c.lesBd, backgroundColor: c.fill }]}>
          {drawAll(block.blocks, depth)}
        </View>
      );
    }
    case 'hr':
      return <View style={[styles.rule, { backgroundColor: c.line }]} />;
    case 'code':
      return <CodeBlock code={block.code} size={12.5} />;
    case 'table':
      return <NoteTable table={block} />;
  }
}

const drawAll = (blocks: MarkdownBlock[], depth: number, heardFirst?: string) =>
  blocks.map((block, index) => (
    <NoteBlock key={index} block={block} depth={depth} heardFirst={index === 0 ? heardFirst : undefined} />
  ));

/** More than fit on a phone's screen. */
const FIRST = 12;

/** Gives the start of a long text at once, and all of it as soon as the device has time. */
export const useStartFirst = <Part,>(parts: Part[]): Part[] => useDeferredValue(parts, parts.slice(0, FIRST));

export function Note({ blocks }: { blocks: MarkdownBlock[] }) {
  return (
    <View style={{ gap: space.md }}>
      {useStartFirst(blocks).map((block, index) => (
        <NoteBlock key={index} block={block} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  blocks: { gap: 6 },
  item: { flexDirection: 'row', gap: 8 },
  nested: { paddingLeft: 2 },
  // Even deeply nested text keeps some width.
  content: { flex: 1, minWidth: 120 },
  quote: {
    gap: 6,
    minWidth: 120,
    paddingVertical: space.sm,
    paddingHorizontal: space.md,
    borderLeftWidth: 3,
    borderRadius: radius.inpill,
  },
  rule: { height: 1, marginVertical: space.sm },
});
