import { expect, test } from 'vitest';
import type { FragmentScreen } from './types';
import { wholeNoteItems, type NoteItem } from './whole-note';

const textOf = (item: NoteItem) =>
  item.kind === 'diagram' ? 'diagram' : 'text' in item.block ? item.block.text : item.block.kind;
const shown = (items: NoteItem[]) => items.map((item) => [item.key, textOf(item)]);

test('a lesson reads as one note, in which diagrams are drawn', () => {
  const diagram: FragmentScreen = { id: 'd', type: 'DIAGRAM', nodes: [{ id: 'a', label: 'A', row: 0, col: 0 }] };
  const text: FragmentScreen = { id: 't', type: 'TEXT', markdown: '# Pętla #1 **for**\n\nRaz.\n\nDwa.' };
  const lesson = [
    { title: '  Pętla   #1 *for* ', body: { screens: [text, diagram] } },
    { title: ' ', body: { screens: [{ ...diagram, caption: 'Obroty [3]', body: ' Opis. ' }] } },
    { title: 'Pusta', body: {} },
  ];
  expect(shown(wholeNoteItems(lesson))).toEqual([
    ['f0-title-0', String.raw`Pętla \#1 \*for\*`],
    ['f0-s0-0', 'Raz.'],
    ['f0-s0-1', 'Dwa.'],
    ['f0-s1', 'diagram'],
    ['f1-s0', 'diagram'],
    ['f1-s0-text-0', String.raw`*Obroty \[3\]*`],
    ['f1-s0-text-1', 'Opis.'],
    ['f2-title-0', 'Pusta'],
  ]);
  expect(wholeNoteItems(lesson, false).filter(({ key }) => key.includes('title'))).toEqual([]);
});
