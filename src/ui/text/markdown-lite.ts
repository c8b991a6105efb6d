// The few marks of markdown that short texts of the school use. What isn't one of them is shown as typed.

export type Run = { kind: 'plain' | 'bold' | 'code'; text: string };

export type Line =
  | { kind: 'heading'; text: string }
  | { kind: 'item'; marker: string; runs: Run[] }
  | { kind: 'row'; cells: Run[][] }
  | { kind: 'paragraph'; runs: Run[] };

const HEADING = /^\s*#{1,6}\s+(.+?)(?:\s+#+)?$/;
const BOLD_LINE = /^\s*\*\*([^*]+)\*\*\s*:?$/;
const ITEM = /^\s*(?:[-*•]|(\d+)[.)])\s+(.*)$/;
const MARKS = /\*\*([^*]+)\*\*|`([^`]+)`/g;
// With the marks that join or tint them.
const PICTOGRAPHS = /\p{Extended_Pictographic}(?:\u200d|\ufe0f|\p{Emoji_Modifier})*/gu;

function parseRuns(source: string): Run[] {
  const text = source.replace(/^\s*[-*]\s+/, '');
  const runs: Run[] = [];
  let end = 0;
  for (const match of text.matchAll(MARKS)) {
    const [whole, bold, code = ''] = match;
    runs.push({ kind: 'plain', text: text.slice(end, match.index) });
    runs.push(bold ? { kind: 'bold', text: bold } : { kind: 'code', text: code });
    end = match.index + whole.length;
  }
  runs.push({ kind: 'plain', text: text.slice(end) });
  return runs.filter((run) => run.text);
}

function parseRow(line: string): Line | null {
  const cells = line
    .trim()
    .replace(/^\|/, '')
    .replace(/\|$/, '')
    .split('|')
    .map((cell) => cell.trim());
  // The line under a table's head. An empty or dashed first cell alone doesn't make one: the rest may hold data.
  const separates = cells.every((cell) => /^[\s:-]*$/.test(cell)) && line.includes('-');
  return separates ? null : { kind: 'row', cells: cells.map(parseRuns) };
}

function parseLine(line: string): Line | null {
  if (!line) return null;
  const heading = HEADING.exec(line)?.[1] ?? BOLD_LINE.exec(line)?.[1];
  if (heading) return { kind: 'heading', text: heading.replace(PICTOGRAPHS, '').trim() };
  const item = ITEM.exec(line);
  if (item) return { kind: 'item', marker: item[1] ? `${item[1]}.` : '•', runs: parseRuns(item[2] ?? '') };
  return /^\s*\|/.test(line) ? parseRow(line) : { kind: 'paragraph', runs: parseRuns(line) };
}

/** One element for each line that shows anything. */
export const parseMarkdown = (text: string): Line[] =>
  text.split('\n').flatMap((line) => parseLine(line.trimEnd()) ?? []);
