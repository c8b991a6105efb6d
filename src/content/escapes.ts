// A character after a backslash is plain text, not markup. While a text is parsed, such characters are replaced by ones
// from the private-use area, which no text contains.
const HIDDEN = 0xe000;

export const hide = (sign: string) => String.fromCharCode(HIDDEN + sign.charCodeAt(0));

export const hideEscapes = (text: string) => text.replace(/\\([\\`*_{}[\]()#+\-.!|~$<>])/g, (_, sign) => hide(sign));

/** Restores the hidden characters, each with `before` in front of it. */
export const showHidden = (text: string, before = '') =>
  text.replace(/[\uE021-\uE07E]/g, (sign) => before + String.fromCharCode(sign.charCodeAt(0) - HIDDEN));

/** Escapes a plain text so that markdown shows it unchanged, on one line. */
export const escapeInline = (text: string) =>
  text
    .replace(/\s+/g, ' ')
    .trim()
    .replace(/[\\`*_{}[\]<>#|~]/g, '\\$&');
