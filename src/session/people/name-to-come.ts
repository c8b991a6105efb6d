/**
 * Stands for a name that is not known yet, wherever names stand: the kit's `Text` draws it as a grey bar. Its
 * characters are blank, but no white space, so such a name can be cut and put together like any other.
 */
export const NAME_TO_COME = '\u2800'.repeat(10);
export const NAMES_TO_COME = /(\u2800+)/;

/** For those who have a text read out: the blanks of a name would be spelled. */
export const readable = (text: string) => text.replace(/\u2800+/g, '…');
