/** The digits of a whole number as Poles group them: 1234, but 12 345. Phones disagree about it by themselves. */
export const groupDigits = (digits: string) =>
  digits.length > 4 ? digits.replace(/\B(?=(\d{3})+$)/g, '\u00a0') : digits;

/** 12 345,00 */
export function fmtDecimal(value: number, decimals = 2): string {
  const [whole = '', rest] = Math.abs(value).toFixed(decimals).split('.');
  return `${value < 0 ? '-' : ''}${groupDigits(whole)}${rest ? `,${rest}` : ''}`;
}

/** 12 345,5: at most three decimals, and none that say nothing. */
export const fmtNumber = (value: number) => fmtDecimal(value, 3).replace(/,?0+$/, '');
