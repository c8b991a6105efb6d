/**
 * Finds the next place of a kind, for a reader that only goes forward. Searching the text anew from each opening would
 * take seconds where the closings are missing.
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
