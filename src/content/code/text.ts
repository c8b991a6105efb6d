/** Whether a short text is better set as code. Dollar signs hold formulas, whose brackets mean nothing of the kind. */
export const looksLikeCode = (text: string) => !text.includes('$') && /[;<>(){}[\]]/.test(text);

/** How many columns of white space a line begins with. */
export const indentOf = (line: string) => (/^[ \t]*/.exec(line)?.[0] ?? '').replaceAll('\t', '    ').length;

/** Code as it is shown. Android draws a tab hardly wider than a letter, and the end of a Windows line as a sign. */
export const printable = (code: string) => code.replaceAll('\r\n', '\n').replaceAll('\t', '    ');
