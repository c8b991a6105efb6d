/*
 * Turns a value of unknown shape into a FragmentBody with small readers, from which list and
 * record build larger ones. One reader covers the fields of all screen types, so it checks the
 * kind of a value, not whether the screen's type uses it.
 */
import type { FragmentBody } from './types';

/** Returns undefined to drop the value. */
type Read = (value: unknown) => unknown;

const text: Read = (value) => {
  // A variable's value may be sent as 3 and becomes "3".
  if (typeof value === 'number') return String(value);
  return typeof value === 'string' ? value : undefined;
};
const number: Read = (value) => (typeof value === 'number' ? value : undefined);
const any: Read = (value) => value;

const list =
  (entry: Read): Read =>
  (value) =>
    Array.isArray(value) ? value.map(entry).filter((one) => one !== undefined) : undefined;

const record =
  (fields: Record<string, Read>, missing: object = {}): Read =>
  (value) => {
    if (typeof value !== 'object' || value === null) return undefined;
    // Holds own properties only, so nothing inherited is read.
    const sent = new Map(Object.entries(value));
    const known = Object.entries(fields).map(([name, read]) => [name, read(sent.get(name))] as const);
    // Undefined fields must go before the spread, or they would overwrite the defaults: a node
    // with the row "g" keeps row 0.
    return { ...missing, ...Object.fromEntries(known.filter(([, field]) => field !== undefined)) };
  };

const screen = record(
  {
    id: text,
    type: text,
    caption: text,
    anchors: list(record({ id: text, screenId: text, line: number, step: number, nodeId: text })),
    markdown: text,
    body: text,
    code: text,
    language: text,
    highlightLines: list(number),
    nodes: list(
      record({ id: text, label: text, row: number, col: number, tone: text }, { id: '', label: '', row: 0, col: 0 }),
    ),
    edges: list(record({ from: text, to: text, label: text })),
    steps: list(
      record({
        note: text,
        lines: list(number),
        state: list(record({ name: text, value: text }, { name: '', value: '' })),
      }),
    ),
    assetId: text,
    kind: any,
    alt: text,
  },
  { id: '', type: '' },
);
const body = record({ screens: list(screen) });

/** Drops all values of the wrong type, so that one odd field doesn't keep the whole lesson from showing. */
export const toFragmentBody = (sent: unknown) => (body(sent) ?? {}) as FragmentBody;
