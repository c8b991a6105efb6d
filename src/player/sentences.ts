/** Joins what is read out, each part as a sentence of its own. */
export const sentences = (...parts: (string | null | undefined | false)[]) =>
  parts.flatMap((part) => (part ? [/[.!?]$/.test(part) ? part : `${part}.`] : [])).join(' ');
