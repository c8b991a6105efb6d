/**
 * What a student has typed and not sent yet, by what it is for. It outlives its sheet, a failed send and a refresh; it
 * ends with the student's stay in the school.
 */
const entries = new Map<string, unknown>();

export const unsent = {
  get: (id: string): unknown => entries.get(id),
  set: (id: string, entry: unknown) => void entries.set(id, entry),
  remove: (id: string) => void entries.delete(id),
  clear: () => entries.clear(),
};
