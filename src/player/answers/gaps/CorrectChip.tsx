import { StyleSheet, View } from 'react-native';
import { Text } from '#/ui';
import { radius, useTheme } from '#/ui/theme';
import { valueStyle } from './look';

/** The right value, beside a gap that has a wrong one. */
export function CorrectChip({ value, isCode }: { value: string | null; isCode: boolean }) {
  const { c } = useTheme();
  if (value === null) return null;
  return (
    <View
      accessible
      role="img"
      aria-label={`Poprawnie: ${value}`}
      style={[styles.chip, isCode && styles.code, { borderColor: c.okBd, backgroundColor: c.okBg }]}
    >
      <Text tone="inherit" style={[valueStyle(isCode), { color: c.okFg }, isCode ? styles.codeText : styles.text]}>
        {value}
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
