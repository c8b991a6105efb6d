/** Code as it is shown. Android draws a tab hardly wider than a letter, and the end of a Windows line as a sign. */
export const printable = (code: string) => code.replaceAll('\r\n', '\n').replaceAll('\t', '    ');
