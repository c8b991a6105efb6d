import { useDeferredValue } from 'react';
import { View } from 'react-native';
import { space } from '#/ui/theme';
import type { MarkdownBlock } from '../markdown/types';
import { NoteBlock } from './NoteBlock';

/** More than a phone shows at once. */
const FIRST_BLOCKS = 12;

/** A whole note. A long one shows its beginning at once and the rest as soon as there is time for it. */
export function Note({ blocks }: { blocks: MarkdownBlock[] }) {
  const shown = useDeferredValue(blocks, blocks.slice(0, FIRST_BLOCKS));
  return (
    <View style={{ gap: space.md }}>
      {shown.map((block, index) => (
        <NoteBlock key={index} block={block} />
      ))}
    </View>
  );
}
