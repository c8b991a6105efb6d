import { useState, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useFontScale } from '#/platform/reading/font-scale';
import { FlushContext } from '../controls/Button';
import { space } from '../theme';
import { wordWidthIn } from './widths';

type WithEndProps = {
  /** A chip, a button, a number. */
  end?: ReactNode;
  /** The same for what is laid out in another way below the texts. */
  renderEnd?: (isBelow: boolean) => ReactNode;
  /** What the texts need at the usual font size. */
  textWidth?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/**
 * Texts with something at their end. It goes below them where they would get too little room: in large type above all,
 * or for a long word.
 */
export function WithEnd({ end, renderEnd, textWidth = 100, style, children }: WithEndProps) {
  const scale = useFontScale();
  return (
    <View style={[styles.row, style]}>
      <View style={[styles.texts, { flexBasis: Math.max(textWidth * scale, wordWidthIn(children, scale)) }]}>
        {children}
      </View>
      {end && <FlushContext value>{end}</FlushContext>}
      {renderEnd && <Placed guess={scale >= 1.4} render={renderEnd} />}
    </View>
  );
}

/** Finds out where it stands. Below the texts it takes the whole line, from its beginning. */
function Placed({ guess, render }: { guess: boolean; render: (isBelow: boolean) => ReactNode }) {
  const [isBelow, setBelow] = useState(guess);
  return (
    <View style={styles.placed} onLayout={({ nativeEvent }) => setBelow(nativeEvent.layout.x < 1)}>
      {render(isBelow)}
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
  // Not `flexShrink`: on Android an only child that both grows and shrinks needs no room, and nothing would go below it.
  texts: { flexGrow: 1000, maxWidth: '100%', minWidth: 0 },
  placed: { flexGrow: 1, maxWidth: '100%' },
});
