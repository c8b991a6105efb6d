import { hideEscapes, showHidden } from '../escapes';
import { lookAhead } from './ahead';

const MARK = '\uE000';

/**
 * Takes out what stays as written: code between backticks, and signs behind a backslash. `restore` puts it back.
 * Code ends at the next run of as many backticks as began it, else of fewer.
 */
export function setAside(text: string) {
  const closing = lookAhead(text.matchAll(/`+/g), (backticks) => backticks.length);
  const spans: string[] = [];
  const search = /\\[^]|`+/g;
  let rest = '';
  let end = 0;
  for (let opening = search.exec(text); opening; opening = search.exec(text)) {
    let length = opening[0].startsWith('`') ? opening[0].length : 0;
    while (length > 0 && !closing(length, search.lastIndex)) length--;
    const close = length > 0 && closing(length, search.lastIndex);
    if (!close) continue;
    rest += hideEscapes(text.slice(end, opening.index)) + MARK + spans.length + MARK;
    end = close.index + length;
    spans.push(text.slice(opening.index, end));
    search.lastIndex = end;
  }
  rest += hideEscapes(text.slice(end));
  const restore = (sanitized: string) =>
    showHidden(sanitized, '\\').replace(/\uE000(\d+)\uE000/g, (_, place) => spans[Number(place)] ?? '');
  return { rest, restore };
}
