// What the gaps that are typed into and those that take words of a bank have in common.

import { StyleSheet, View, type TextStyle } from 'react-native';
import { MONO, Text } from '#/ui';
import { font, radius, useTheme, type ColorKey } from '#/ui/theme';
import { gapText, type GapState } from './rules';

/** The value of a gap, in letters as wide as those of the text around it. */
export const valueStyle = (isCode: boolean): TextStyle =>
  isCode ? { fontFamily: MONO, fontSize: 14 } : { fontFamily: font(600), fontSize: 17 };

export const gapStyles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', flexShrink: 1, gap: 4 },
  struck: { textDecorationLine: 'line-through' },
});

type Colors = [bg: ColorKey, border: ColorKey, text: ColorKey];

export const TYPED_COLORS: Record<GapState, Colors> = {
  empty: ['surface', 'border2', 'text'],
  target: ['surface', 'lesBd', 'text'],
  filled: ['surface', 'lesBd', 'text'],
  ok: ['okBg', 'okBd', 'okFg'],
  bad: ['dangerBg', 'dangerBd', 'dangerFg'],
};

export const BANK_COLORS: Record<GapState, Colors> = {
  ...TYPED_COLORS,
  empty: ['surface', 'border2', 'muted3'],
  filled: ['lesBg', 'lesBd', 'lesFg'],
};

/** What both kinds of gaps are given. */
export type GapProps = {
  gap: number;
  value: string;
  state: GapState;
  isCode: boolean;
  /** The right value, beside a wrong one. */
  fix: string | null;
  disabled: boolean;
};

/** The right value, beside a gap that has a wrong one. */
export function CorrectChip({ value, isCode }: { value: string | null; isCode: boolean }) {
  const { c } = useTheme();
  if (value === null) return null;
  const text = gapText(value, isCode);
  return (
    <View
      accessible
      role="img"
      aria-label={`Poprawnie: ${text}`}
      style={[styles.chip, isCode && styles.code, { borderColor: c.okBd, backgroundColor: c.okBg }]}
    >
      <Text tone="inherit" style={[valueStyle(isCode), { color: c.okFg }, isCode ? styles.codeText : styles.text]}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  chip: {
    minHeight: 32,
    flexShrink: 1,
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderWidth: 1,
    borderRadius: radius.field,
  },
  code: { minHeight: 28 },
  text: { fontSize: 15, lineHeight: 19 },
  codeText: { fontSize: 12, lineHeight: 16 },
});
