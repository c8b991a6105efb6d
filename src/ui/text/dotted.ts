/** Anna Lis · Matematyka: those of the parts that are there. */
export const dotted = (...parts: (string | number | false | null | undefined)[]) => parts.filter(Boolean).join(' · ');
