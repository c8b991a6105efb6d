const ENDED = /[.!?…]”?$/;

/** Texts as they are read out, one after another. Some end with a stop of their own, such as "7 godz." */
export const sentences = (...texts: (string | false | null | undefined)[]): string =>
  texts
    .filter((text): text is string => Boolean(text))
    .map((text, index, { length }) => (index === length - 1 || ENDED.test(text) ? text : `${text}.`))
    .join(' ');

export const capital = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);
