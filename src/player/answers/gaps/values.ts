/** One text for each gap. */
export const gapValues = (values: readonly string[] | undefined, count: number): string[] =>
  Array.from({ length: count }, (_, gap) => values?.[gap] ?? '');

const withValue = (values: readonly string[], gap: number, value: string) =>
  values.map((old, index) => (index === gap ? value : old));

/** Puts a word into the chosen gap, or into the first empty one. */
export function fillGap(values: readonly string[], word: string, target: number | null = null): string[] {
  const isFree = target !== null && values[target] === '';
  return withValue(values, isFree ? target : values.indexOf(''), word);
}

export const clearGap = (values: readonly string[], gap: number) => withValue(values, gap, '');
export const typeIntoGap = withValue;
