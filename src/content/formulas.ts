// Formulas are written in TeX and shown as a line of plain text.

import { hide } from './escapes';

/** Only these characters exist in a raised and a lowered form. Anything else is put in brackets. */
const PLAIN = Array.from('0123456789+-=()nixkm');
const tableOf = (characters: string) =>
  new Map(Array.from(characters, (character, index) => [PLAIN[index], character]));

const SCRIPTS = {
  '^': tableOf('⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻⁼⁽⁾ⁿⁱˣᵏᵐ'),
  _: tableOf('₀₁₂₃₄₅₆₇₈₉₊₋₌₍₎ₙᵢₓₖₘ'),
};

type Script = keyof typeof SCRIPTS;

/** "x^{2}" → "x²", "x^{ab}" → "x^(ab)" */
export function toScript(mark: Script, text: string): string {
  const small = Array.from(text, (character) => SCRIPTS[mark].get(character));
  return small.includes(undefined) ? `${mark}(${text})` : small.join('');
}

const SYMBOLS = new Map(
  Object.entries({
    cdot: '·',
    times: '×',
    div: '÷',
    pm: '±',
    le: '≤',
    leq: '≤',
    ge: '≥',
    geq: '≥',
    ne: '≠',
    neq: '≠',
    approx: '≈',
    infty: '∞',
    to: '→',
    Rightarrow: '⇒',
    in: '∈',
    sum: 'Σ',
    int: '∫',
    pi: 'π',
    alpha: 'α',
    beta: 'β',
    gamma: 'γ',
    delta: 'δ',
    Delta: 'Δ',
    theta: 'θ',
    lambda: 'λ',
    mu: 'μ',
    sigma: 'σ',
    omega: 'ω',
    degree: '°',
    // These only set the size of the brackets that follow.
    left: '',
    right: '',
  }),
);

const withSymbols = (tex: string) =>
  tex
    .replace(/\^(?:\\circ(?![a-z])|\{\s*\\circ\s*\})/gi, '°')
    .replace(/\\([a-z]+)/gi, (command, name) => SYMBOLS.get(name) ?? command)
    .replace(/\\%/g, '%')
    .replace(/\\[,;! ]/g, ' ');

const isBare = (part: string) => /^[\w.²³]+$/.test(part);
const inBrackets = (part: string) => (isBare(part) ? part : `(${part})`);

/** Keeps "2½x" from becoming "21/2x", and "2∛x" from becoming "2³√x". */
const followsFactor = (before: string) => /[\p{L}\p{N})}]$/u.test(before);
const precedesFactor = (after: string) => /^[\p{L}\d(\\]/u.test(after);

/** Resolves fractions, roots and words whose parts contain no further braces. */
const withStructures = (tex: string) =>
  tex
    .replace(/\\(?:text|mathrm|operatorname)\{([^{}]*)\}/g, '$1')
    .replace(/\\[dt]?frac\{([^{}]*)\}\{([^{}]*)\}/g, (match, top, bottom, at, whole) => {
      const fraction = `${inBrackets(top)}/${inBrackets(bottom)}`;
      const before = whole.charAt(at - 1);
      if (before === '^' || before === '_') return `{${fraction}}`;
      const end = precedesFactor(whole.charAt(at + match.length)) ? ' ' : '';
      return (followsFactor(before) ? ' ' : '') + fraction + end;
    })
    .replace(/\\sqrt\[([^\]]+)\]\{([^{}]*)\}/g, (_, index, inside, at, whole) => {
      const root = `${toScript('^', index)}√(${inside})`;
      return followsFactor(whole.charAt(at - 1)) ? ` ${root}` : root;
    })
    .replace(/\\sqrt\{([^{}]*)\}/g, (_, inside) =>
      /^(?:[\d.]+|[a-z])$/i.test(inside) ? `√${inside}` : `√(${inside})`,
    );

/** Drops braces that belong to no command: in "9{,}8" they only keep TeX from adding a space after the comma. */
const withoutGroups = (tex: string) => tex.replace(/(?<!frac|sqrt|[\]}])\{([^{}]*)\}/g, '$1');

const withScripts = (tex: string) =>
  tex.replace(/([\^_])\{([^{}]*)\}/g, (_, mark: Script, inside) => toScript(mark, inside));

/** More than any real formula needs. It stops hostile ones. */
const MAX_PASSES = 12;

/** Unknown commands are kept, without their braces. */
export function texToText(tex: string): string {
  const [open, close] = [hide('{'), hide('}')];
  let text = withSymbols(tex.replaceAll('\\{', open).replaceAll('\\}', close).trim());
  for (let pass = 0; pass < MAX_PASSES; pass++) {
    const before = text;
    for (const read of [withStructures, withScripts, withoutGroups]) if (text === before) text = read(text);
    if (text === before) break;
  }
  return text
    .replace(/([\^_])(\w)/g, (_, mark: Script, character) => toScript(mark, character))
    .replace(/\\(?:text|mathrm|operatorname)(?!\w)|[{}]/g, '')
    .replaceAll(open, '{')
    .replaceAll(close, '}')
    .replace(/\s+/g, ' ')
    .trim();
}

/** Reads a formula where it stands in its text: "3$\frac{1}{2}$" is 3 1/2, not 31/2. */
export function readMath(_span: string, tex: string, at: number, text: string): string {
  const read = texToText(tex);
  const startsWithNumber = /^\d/.test(read) || tex.startsWith('\\sqrt[');
  return startsWithNumber && /\d/.test(text.charAt(at - 1)) ? ` ${read}` : read;
}

/** Between two dollar signs, unless both begin the name of a variable: "$a + $b". What begins with "__" is a blank. */
const FORMULA = /\$(?![a-z_{(][^$\n]*[^\w)}\]$]\$(?!__)[a-z_{(])([^$\n]+)\$/gi;

/** Reads everything between dollar signs as a formula, so only use it for texts that contain no prices. */
export const withMath = (text: string) => text.replace(/\$\$([^]+?)\$\$/g, readMath).replace(FORMULA, readMath);
