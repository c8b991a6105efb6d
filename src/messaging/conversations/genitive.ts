// "Napisz do Ani": the form that a first name takes there, for the names that follow a rule.

type Rule = [ending: RegExp, replacement: string | null];

/** The first that fits decides; null for names that would come out wrong. */
const RULES: readonly Rule[] = [
  [/(?<=[kg])a$/, 'i'],
  [/(?<=si|ci|zi|ni)a$/, ''],
  [/(?<=i)a$/, 'i'],
  [/(?<=[aeiouy])ja$/, 'i'],
  [/(?<=[jl])a$/, 'i'],
  [/a$/, 'y'],

  [/(?<=[^aeiouy]i)$/, 'ego'],
  [/(?<=[^aeiouy])y$/, 'ego'],
  [/[iy]$/, null],
  [/ś$/, 'sia'],
  [/ń$/, 'nia'],
  [/ć$/, 'cia'],
  [/ź$/, 'zia'],
  [/eł$/, 'ła'],
  [/[cs]iek$/, null],
  [/ek$/, 'ka'],
  [/o$/, 'a'],
  [/(?<=nd|cp|st)er$/, 'ra'],
  [/(?<=[bcdfghjklłmnprstwzż])$/, 'a'],
];

export function firstNameGenitive(fullName: string | null | undefined): string | null {
  const [name = ''] = fullName?.trim().split(/\s+/) ?? [];
  if (!/^\p{Lu}\p{Ll}+$/u.test(name)) return null;
  const rule = RULES.find(([ending]) => ending.test(name.toLowerCase()));
  return rule && rule[1] !== null ? name.replace(rule[0], rule[1]) : null;
}

export function writeToLabel(fullName: string | null | undefined): string {
  const name = firstNameGenitive(fullName);
  return `Napisz do ${name ?? 'nauczyciela'}`;
}
