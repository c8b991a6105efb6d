import { hideEscapes, showHidden } from '../escapes';
import { replaceMath } from '../inline/note-markup';

/**
 * Finds the next match of a kind, for callers that only move forward. Searching the text again from each opening mark
 * would take seconds in texts without closing marks.
 */
export function lookAhead<Kind>(matches: Iterable<RegExpExecArray>, kindOf: (match: string) => Kind) {
  const places = new Map<Kind, { found: RegExpExecArray[]; passed: number }>();
  for (const match of matches) {
    const kind = kindOf(match[0]);
    const same = places.get(kind);
    if (same) same.found.push(match);
    else places.set(kind, { found: [match], passed: 0 });
  }
  return (kind: Kind, from: number): RegExpExecArray | undefined => {
    const same = places.get(kind);
    if (!same) return undefined;
    while ((same.found[same.passed]?.index ?? from) < from) same.passed++;
    return same.found[same.passed];
  };
}

/** Stores parts of a text and leaves a numbered mark in place of each. */
function shelf(mark: string) {
  const spans: string[] = [];
  const numbers = new RegExp(`${mark}(\\d+)${mark}`, 'g');
  return {
    put: (span: string) => mark + (spans.push(span) - 1) + mark,
    putBack: (text: string) => text.replace(numbers, (_, place) => spans[Number(place)] ?? ''),
  };
}

/**
 * Takes out everything that must stay as written: code between backticks, formulas and escaped characters. `restore`
 * puts it back. Code ends at the next run of as many backticks as it started with, or else of fewer.
 */
export function setAside(text: string) {
  const closing = lookAhead(text.matchAll(/`+/g), (backticks) => backticks.length);
  const code = shelf('\uE000');
  const formulas = shelf('\uE001');
  const search = /\\[^]|`+/g;
  let rest = '';
  let end = 0;
  for (let opening = search.exec(text); opening; opening = search.exec(text)) {
    let length = opening[0].startsWith('`') ? opening[0].length : 0;
    while (length > 0 && !closing(length, search.lastIndex)) length--;
    const close = length > 0 && closing(length, search.lastIndex);
    if (!close) continue;
    rest += hideEscapes(text.slice(end, opening.index));
    end = close.index + length;
    rest += code.put(text.slice(opening.index, end));
    search.lastIndex = end;
  }
  rest += hideEscapes(text.slice(end));
  return {
    rest: replaceMath(rest, formulas.put),
    restore: (sanitized: string) => code.putBack(showHidden(formulas.putBack(sanitized), '\\')),
  };
}
