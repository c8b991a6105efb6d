/** Whether a short text should be shown as code. Texts with dollar signs are formulas, which have brackets too. */
export const looksLikeCode = (text: string) => !text.includes('$') && /[;<>(){}[\]]/.test(text);

/** The columns of white space at the start of a line. */
export const indentOf = (line: string) => (/^[ \t]*/.exec(line)?.[0] ?? '').replaceAll('\t', '    ').length;

/** Prepares code for display: Android draws tabs too narrow, and shows a carriage return as a character. */
export const printable = (code: string) => code.replaceAll('\r\n', '\n').replaceAll('\t', '    ');
