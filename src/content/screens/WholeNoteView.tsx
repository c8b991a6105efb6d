/*
 * Shows one fragment as a continuous note: wholeNoteItems makes a list of items from it, and
 * NoteItemView draws each as a still diagram or as a block of a note.
 */
import { View } from 'react-native';
import { space } from '#/ui/theme';
import { DiagramScreenView } from '../diagrams/DiagramScreenView';
import { NoteBlock, useStartFirst } from '../notes/Note';
import type { FragmentBody } from './types';
import { wholeNoteItems, type NoteItem } from './whole-note';

export const NoteItemView = ({ item }: { item: NoteItem }) =>
  item.kind === 'diagram' ? <DiagramScreenView still screen={item.screen} /> : <NoteBlock block={item.block} />;

/** One fragment as a note, without its title. */
export function WholeNoteView({ title, body }: { title: string; body: FragmentBody }) {
  const items = wholeNoteItems([{ title, body }], false);
  // useStartFirst is a hook, so it has to run on every render: no early return may come before it.
  return (
    <View style={{ gap: space.md }}>
      {useStartFirst(items).map((item) => (
        <NoteItemView key={item.key} item={item} />
      ))}
    </View>
  );
}
