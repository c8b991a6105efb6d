/*
 * Tests the way of a lesson's body from the data sent to what a reader sees: validation, reading,
 * writing as a note, and titles. Most cases are rows of tables that pair an input with the exact
 * result. Validation gets raw screens without toFragmentBody before it, so it meets odd values
 * itself. The helpers at the top build the smallest screens and nodes that a case needs.
 */
import { describe, expect, test } from 'vitest';
import { parseMarkdown } from '../markdown/parse';
import { toFragmentBody } from './read';
import { introBlocks, screenTitle } from './titles';
import type { FragmentScreen } from './types';
import { countLines, validateFragmentBody } from './validate';
import { composeFragment, composeWholeNote } from './whole-note';

const text = (id: string, markdown = 'a'): FragmentScreen => ({ id, type: 'TEXT', markdown });
const node = (id: string, row = 0, col = 0) => ({ id, label: id, row, col });

/**
 * The cast lets cases hold values that the types forbid, such as null or a type to come. Each
 * issue shrinks to one string, such as "screens/0/code required".
 */
const check = (...screens: unknown[]) =>
  validateFragmentBody({ screens: screens as FragmentScreen[] }).map(({ path, code }) => `${path} ${code}`);

describe('a body is checked', () => {
  const code = { id: 'c', type: 'CODE', code: 'a\nb\n' };
  // Steps count from 0, so 2 is the last valid one and 3 is out of range.
  const trace = { id: 't', type: 'TRACE', steps: [{}, {}, {}] };
  const diagram = { id: 'd', type: 'DIAGRAM', nodes: [node('x')] };
  // The anchors sit on the first screen and lead to the others, so their issues have paths under
  // screens/0.
  const anchored = (...anchors: object[]) => [{ ...text('a'), anchors }, code, trace, diagram];

  // The order of the issues counts, except in the last row, which uses arrayContaining. The emoji
  // has a length of 2, so 2000 of them make exactly the 4000 that markdownMax allows, and 4001
  // letters are one too many. Of the lines [3, 4, 0, 2.5, '2', null] only the first is valid, so
  // the issues name the indexes 1 to 5.
  test.each<[string, unknown[], string[]]>([
    ['without screens', [], ['screens required']],
    ['with 12 screens', Array.from({ length: 12 }, (_, index) => text(`${index}`)), []],
    ['with 13 screens', Array.from({ length: 13 }, (_, index) => text(`${index}`)), ['screens too_many']],
    ['with a blank text', [text('a', ' \n')], ['screens/0/markdown required']],
    ['with a text of full length', [text('a', '🙂'.repeat(2000))], []],
    ['with a longer text', [text('a', 'a'.repeat(4001))], ['screens/0/markdown too_long']],
    [
      'with two screens of one id',
      [text('a'), { ...text('a'), anchors: [{ id: 'b', screenId: 'a', line: 1 }] }],
      ['screens/1/id duplicate_id', 'screens/1/anchors/0/line out_of_range'],
    ],
    [
      'with code of nothing',
      [{ ...code, code: '', highlightLines: [1] }],
      ['screens/0/code required', 'screens/0/highlightLines/0 out_of_range'],
    ],
    [
      'with lines that the code lacks',
      [{ ...code, highlightLines: [3, 4, 0, 2.5, '2', null] }],
      [1, 2, 3, 4, 5].map((line) => `screens/0/highlightLines/${line} out_of_range`),
    ],
    ['with an empty diagram', [{ id: 'a', type: 'DIAGRAM' }], []],
    [
      'with a wrong diagram',
      [
        {
          id: 'a',
          type: 'DIAGRAM',
          nodes: [node('x', 6), { ...node('x', 0, -1), label: ' ' }],
          edges: [{ from: 'x', to: 'y', label: ' ' }],
        },
      ],
      [
        'screens/0/nodes/0/row out_of_range',
        'screens/0/nodes/1/label required',
        'screens/0/nodes/1/col out_of_range',
        'screens/0/nodes/1/id duplicate_id',
        'screens/0/edges/0/to unknown_reference',
      ],
    ],
    [
      'with a long trace without code',
      [{ id: 'a', type: 'TRACE', steps: [{ lines: [1] }, ...Array.from({ length: 12 }, () => ({}))] }],
      ['screens/0/steps too_many', 'screens/0/steps/0/lines/0 out_of_range'],
    ],
    [
      'with a screen of a type that came later',
      [{ id: 'a', type: 'AUDIO' }],
      ['screens/0/assetId required', 'screens/0/kind required', 'screens/0/alt required'],
    ],
    [
      'with anchors that lead somewhere',
      anchored(
        { id: '1', screenId: 'c', line: 3 },
        { id: '2', screenId: 't', step: 2 },
        { id: '3', screenId: 'd', nodeId: 'x' },
        { id: '4', screenId: 'a' },
      ),
      [],
    ],
    [
      'with anchors that lead nowhere',
      anchored(
        { id: '1', screenId: 'c', line: 1, step: 1 },
        { id: '1', screenId: 'b', line: 1, step: 1 },
        { id: '2', screenId: 't', step: 3 },
        { id: '3', screenId: 'c', step: 0 },
        { id: '4', screenId: 'd', line: 1 },
        { id: '5', screenId: 'c', nodeId: 'x' },
      ),
      [
        'screens/0/anchors/0 ambiguous_anchor',
        'screens/0/anchors/1/id duplicate_id',
        'screens/0/anchors/1/screenId unknown_reference',
        'screens/0/anchors/2/step out_of_range',
        'screens/0/anchors/3/step out_of_range',
        'screens/0/anchors/4/line out_of_range',
        'screens/0/anchors/5/nodeId unknown_reference',
      ],
    ],
    [
      'with values of any kind',
      [null, { id: 5, type: 'DIAGRAM', nodes: [null], edges: {}, anchors: 'a' }],
      expect.arrayContaining(['screens/0/alt required', 'screens/1/nodes/0/label required']),
    ],
  ])('%s', (_, screens, issues) => {
    expect(check(...screens)).toEqual(issues);
  });

  test('lines count as an editor shows them', () => {
    // An empty text has no lines, but a lone line break has two: the one it ends and the one it
    // opens.
    expect(['', 'a', '\n'].map(countLines)).toEqual([0, 1, 2]);
  });
});

test('what is of the wrong kind in a body is left out, and the rest stays', () => {
  // The null screen and the step 5 vanish from their lists, and so does 'd' from the lines. The
  // code, an array, and the edges, a text, are left out as fields.
  const sent = {
    screens: [
      null,
      {
        id: 'a',
        type: 'TRACE',
        code: ['b'],
        steps: [5, { note: 'c', state: [{ name: 'i', value: 3 }], lines: [1, 'd'] }],
      },
      { id: 'e', type: 'DIAGRAM', nodes: [{ id: 'f', row: 'g' }], edges: 'h' },
    ],
  };
  // The value 3 has become text, and the node has its defaults: an empty label, and row 0 in place
  // of "g".
  expect(toFragmentBody(sent)).toEqual({
    screens: [
      { id: 'a', type: 'TRACE', steps: [{ note: 'c', state: [{ name: 'i', value: '3' }], lines: [1] }] },
      { id: 'e', type: 'DIAGRAM', nodes: [{ id: 'f', label: '', row: 0, col: 0 }] },
    ],
  });
  // JSON.parse makes "__proto__" an own property, which an object literal wouldn't. Neither name
  // is a known field, so both are dropped. An array counts as an object without known fields.
  for (const nothing of [null, 'a', [], JSON.parse('{ "__proto__": 1, "toString": 2 }')])
    expect(toFragmentBody(nothing)).toEqual({});
});

describe('a screen becomes a note:', () => {
  // The asterisks show that labels are escaped, both in the list of nodes and in the arrows.
  const node2 = { ...node('y'), label: 'Krok *2*' };
  // Code with a row of three backticks gets a fence of four, and the language "C# <b>!" keeps only
  // "C#b". The arrow to "z" is left out, as no node has that id, and a blank label adds no colon.
  // A step without content becomes a dash, so that the numbering goes on.
  test.each<[string, Omit<FragmentScreen, 'id'> & Record<string, unknown>, string]>([
    [
      'code',
      { type: 'CODE', code: '```\na\n```', language: 'C# <b>!', caption: ' Pętla_1 ', body: '\nb ' },
      '````C#b\n```\na\n```\n````\n\n*Pętla\\_1*\n\nb',
    ],
    [
      'a diagram',
      {
        type: 'DIAGRAM',
        nodes: [node('x'), node2],
        edges: [
          { from: 'x', to: 'y', label: 'tak' },
          { from: 'y', to: 'x', label: ' ' },
          { from: 'x', to: 'z' },
        ],
        caption: ' ',
      },
      '- x\n- Krok \\*2\\*\n- x → Krok \\*2\\*: tak\n- Krok \\*2\\* → x',
    ],
    ['a diagram of nothing', { type: 'DIAGRAM' }, ''],
    [
      'a trace',
      {
        type: 'TRACE',
        code: 'a',
        steps: [
          {
            note: 'b',
            state: [
              { name: 'i', value: '1' },
              { name: 'j', value: '2' },
            ],
          },
          {},
          { note: 'c' },
        ],
      },
      '```\na\n```\n\n1. b — i = 1; j = 2\n2. —\n3. c',
    ],
    ['media', { type: 'MEDIA', alt: 'Znacznik <title>', caption: 'a' }, 'Znacznik \\<title\\>\n\n*a*'],
  ])('%s', (_, screen, note) => {
    expect(composeFragment({ screens: [{ id: 'a', ...screen }] })).toBe(note);
  });

  test('texts stay as they are, also empty ones', () => {
    // Texts skip the filter that drops empty blocks of other screens, so two empty ones still
    // leave the blank line that joins them.
    expect(composeFragment({ screens: [text('a', ''), text('b', '')] })).toBe('\n\n');
    expect(composeFragment({})).toBe('');
  });

  test('a lesson becomes one note, with its titles as written', () => {
    // The tags in the text are removed, while those in the title are escaped and stay readable.
    // The second lesson part has no screens, so only its heading remains.
    const note = composeWholeNote([
      { title: 'Znacznik <title> i jego treść', body: { screens: [text('a', '<b>b</b>')] } },
      { title: '#2', body: {} },
    ]);
    expect(parseMarkdown(note)).toMatchObject([
      { kind: 'heading', text: 'Znacznik \\<title\\> i jego treść' },
      { kind: 'paragraph', text: 'b' },
      { kind: 'heading', text: '\\#2' },
    ]);
  });
});

test('a first heading that repeats the title goes', () => {
  // The comparison ignores marks, repeated spaces and case, so the first heading reads "pętle w
  // c". The last heading would match too but stays, since only the first block is looked at.
  const titled = parseMarkdown('### **Pętle**  w  `C`\n\na\n\n# Pętle w C');
  expect(introBlocks(titled, 'pętle w c')).toEqual(titled.slice(1));
  // A title that matches only the start of the heading isn't a repetition.
  expect(introBlocks(titled, 'Pętle')).toEqual(titled);
  expect(introBlocks([], '')).toEqual([]);
});

// A caption that says no more than the kind doesn't count: "Kod:" equals the label "Kod" once its
// colon is gone. "!!!" has no letters, which differs from "Kod" but equals the missing label of
// TEXT, so it is a title only for code. The fragment's title stands in for diagrams alone, and not
// if it is blank.
test.each<[FragmentScreen['type'], string, string | null, string | null]>([
  ['CODE', ' Pętla for ', 'Pętle', 'Pętla for'],
  ['CODE', 'Kod:', 'Pętle', null],
  ['CODE', '!!!', null, '!!!'],
  ['TEXT', '!!!', null, null],
  ['DIAGRAM', 'Schemat', ' Pętle ', 'Pętle'],
  ['DIAGRAM', 'Schemat', ' ', null],
])('the title of a %s screen with the caption "%s" in "%s": %s', (type, caption, fragment, title) => {
  expect(screenTitle({ id: 'a', type, caption }, fragment)).toBe(title);
});
