import { expect, test } from 'vitest';
import { parseMarkdown, type Line, type Run } from './markdown-lite';

const inline = (runs: Run[]) =>
  runs.map(({ kind, text }) => (kind === 'plain' ? text : `<${kind[0]}>${text}</>`)).join('');

/** One line as "kind: text", with its marks as <b> and <c>. */
function show(line: Line): string {
  if (line.kind === 'heading') return `heading: ${line.text}`;
  if (line.kind === 'row') return `row: ${line.cells.map(inline).join(' | ')}`;
  return line.kind === 'item' ? `${line.marker} ${inline(line.runs)}` : `text: ${inline(line.runs)}`;
}

test.each([
  ['## Plan ##', 'heading: Plan'],
  ['# Język C#', 'heading: Język C#'],
  ['# ⚠️ Uwaga', 'heading: Uwaga'],
  ['# 🎉', 'heading: '],
  ['####### Siedem', 'text: ####### Siedem'],
  ['#Bez odstępu', 'text: #Bez odstępu'],
  ['**Cel:**', 'heading: Cel:'],
  ['  **Cel** : ', 'heading: Cel'],
  ['**Cel** i **plan**', 'text: <b>Cel</> i <b>plan</>'],
  ['  - punkt', '• punkt'],
  ['* **punkt**', '• <b>punkt</>'],
  ['• punkt', '• punkt'],
  ['3) trzeci', '3. trzeci'],
  ['3.5 punktu', 'text: 3.5 punktu'],
  ['Użyj `x**2**` i **', 'text: Użyj <c>x**2**</> i **'],
  ['lone ` here', 'text: lone ` here'],
  ['| Imię | **Wynik** |', 'row: Imię | <b>Wynik</>'],
  ['| | 5 | `a|b` |', 'row:  | 5 | `a | b`'],
  ['| - | 12 |', 'row: - | 12'],
  ['| | |', 'row:  | '],
])('reads %j as %j', (source, shown) => {
  expect(parseMarkdown(source).map(show)).toEqual([shown]);
});

test('draws nothing for blank lines and for the line under the head of a table', () => {
  expect(parseMarkdown('A\r\n\r\n \t\n|---|:-:|\n| - | |\nB\r\n').map(show)).toEqual(['text: A', 'text: B']);
});
