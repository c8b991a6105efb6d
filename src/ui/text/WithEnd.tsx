import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useFontScale } from '#/platform/reading/font-scale';
import { space } from '../theme';

type WithEndProps = {
  /** A chip, a button, a number. */
  end?: ReactNode;
  /** What the texts need at the usual font size. */
  textWidth?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/**
 * Texts with something at their end. It goes below them where they would get too little room: in large type above all.
 */
export function WithEnd({ end, textWidth = 100, style, children }: WithEndProps) {
  const scale = useFontScale();
  return (
    <View style={[styles.row, style]}>
      <View style={[styles.texts, { flexBasis: textWidth * scale }]}>{children}</View>
      {end}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    // In the middle too where the row is higher than what it holds.
    alignContent: 'center',
    columnGap: space.md,
    rowGap: space.xs,
  },
  texts: { flexGrow: 1, flexShrink: 1, minWidth: 0 },
});
