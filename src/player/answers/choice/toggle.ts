export const toggleOption = (ids: readonly string[] | undefined = [], id: string): string[] =>
  ids.includes(id) ? ids.filter((one) => one !== id) : [...ids, id];
