// Small raised and lowered characters. Few exist: what has none stands in brackets.
const PLAIN = Array.from('0123456789+-=()nixkm');
const tableOf = (characters: string) =>
  new Map(Array.from(characters, (character, index) => [PLAIN[index], character]));

const SCRIPTS = {
  '^': tableOf('⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻⁼⁽⁾ⁿⁱˣᵏᵐ'),
  _: tableOf('₀₁₂₃₄₅₆₇₈₉₊₋₌₍₎ₙᵢₓₖₘ'),
};

export type Script = keyof typeof SCRIPTS;

/** "x^{2}" → "x²", "x^{ab}" → "x^(ab)" */
export function toScript(mark: Script, text: string): string {
  const small = Array.from(text, (character) => SCRIPTS[mark].get(character));
  return small.includes(undefined) ? `${mark}(${text})` : small.join('');
}
