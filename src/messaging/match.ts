// Searching as people type: without accents and capitals.

/** Accents as `normalize` leaves them; phones' engines know no wider class. */
const ACCENTS = /[\u0300-\u036f]/g;

export const fold = (text: string) => text.toLowerCase().normalize('NFD').replace(ACCENTS, '').replaceAll('ł', 'l');

/** Whether a name or a text has what somebody looks for. An empty search has every text. */
export function matchesQuery(text: string | null | undefined, query: string): boolean {
  const wanted = fold(query.trim());
  return !wanted || fold(text ?? '').includes(wanted);
}
