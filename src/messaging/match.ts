// Search that ignores accents and capitals.

/** Accents as `normalize` splits them off; phones' engines know no wider class for them. */
const ACCENTS = /[\u0300-\u036f]/g;

export const fold = (text: string) => text.toLowerCase().normalize('NFD').replace(ACCENTS, '').replaceAll('ł', 'l');

/** Whether a text contains what somebody searches for. An empty search matches everything. */
export function matchesQuery(text: string | null | undefined, query: string): boolean {
  const wanted = fold(query.trim());
  return !wanted || fold(text ?? '').includes(wanted);
}
