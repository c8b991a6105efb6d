// A sign behind a backslash is text, whatever it means elsewhere. While a text is read, a character that no text holds
// stands for it: one of the private-use area.
const HIDDEN = 0xe000;

export const hide = (sign: string) => String.fromCharCode(HIDDEN + sign.charCodeAt(0));

export const hideEscapes = (text: string) => text.replace(/\\([\\`*_{}[\]()#+\-.!|~$<>])/g, (_, sign) => hide(sign));

/** Brings the signs back, each with a backslash if asked for. */
export const showHidden = (text: string, before = '') =>
  text.replace(/[\uE021-\uE07E]/g, (sign) => before + String.fromCharCode(sign.charCodeAt(0) - HIDDEN));

/** Writes a plain text so that markdown shows it as it is, in one line. */
export const escapeInline = (text: string) =>
  text
    .replace(/\s+/g, ' ')
    .trim()
    .replace(/[\\`*_{}[\]<>#|~]/g, '\\$&');
