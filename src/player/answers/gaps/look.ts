import { StyleSheet, type TextStyle } from 'react-native';
import { MONO } from '#/ui';
import { font } from '#/ui/theme';
import type { GapState } from './state';

/** The value of a gap, as wide letters as the text around it has. */
export const valueStyle = (isCode: boolean): TextStyle =>
  isCode ? { fontFamily: MONO, fontSize: 14 } : { fontFamily: font(600), fontSize: 17 };

export const gapStyles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', flexShrink: 1, gap: 4 },
  struck: { textDecorationLine: 'line-through' },
});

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
