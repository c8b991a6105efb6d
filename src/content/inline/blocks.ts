/** A line of an explanation. `n` is a list item's number as written. */
type LineBlock = { kind: 'h' | 'li' | 'p'; text: string; n?: string };

function toBlock(line: string): LineBlock {
  const [, heading] = /^#{1,6}\s+([^]+)$/.exec(line) ?? [];
  if (heading) return { kind: 'h', text: heading };
  const [, n, item] = /^(?:[-*•]|(\d+)[.)])\s+([^]+)$/.exec(line) ?? [];
  if (item) return { kind: 'li', text: item, ...(n && { n }) };
  return { kind: 'p', text: line };
}

/** Explanations are short: each line stands for itself. */
export const blocks = (text: string | null | undefined): LineBlock[] =>
  (text ?? '')
    .split(/\r?\n/)
    .map((line) => line.trim())
    .filter(Boolean)
    .map(toBlock);
