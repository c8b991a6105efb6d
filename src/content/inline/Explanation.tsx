import { StyleSheet, View } from 'react-native';
import { Text } from '#/ui';
import { font, useTheme } from '#/ui/theme';
import { RichText } from './RichText';
import { blocks } from './short-markup';

/** The explanation of a question, in a few short lines. */
export function Explanation({ text, color }: { text: string; color?: string }) {
  const { c } = useTheme();
  const base = [styles.text, { color: color ?? c.text2 }];
  const heading = [base, { fontFamily: font(700), color: c.textHi }];
  return (
    <View style={styles.lines}>
      {blocks(text).map((line, index) =>
        line.kind === 'li' ? (
          <View key={index} accessible style={styles.item}>
            <Text aria-hidden={!line.n} style={[base, line.n ? styles.number : styles.bullet]}>
              {line.n ? `${line.n}.` : '•'}
            </Text>
            <RichText plainCode text={line.text} style={[base, styles.fill]} />
          </View>
        ) : (
          <RichText key={index} plainCode text={line.text} style={line.kind === 'h' ? heading : base} />
        ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  lines: { gap: 6 },
  text: { fontSize: 14.5, lineHeight: 21 },
  item: { flexDirection: 'row', gap: 8, paddingLeft: 2 },
  number: { minWidth: 18, fontVariant: ['tabular-nums'] },
  bullet: { minWidth: 10 },
  fill: { flex: 1 },
});
