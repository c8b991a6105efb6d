import type { ComponentProps } from 'react';
import { StyleSheet, TextInput } from 'react-native';
import { font, fontSize, height, radius, useTheme } from './theme';

/** Takes everything the toolkit's text field takes, `ref` too. */
export function Input({ style, ...rest }: ComponentProps<typeof TextInput>) {
  const { c } = useTheme();
  return (
    <TextInput
      placeholderTextColor={c.placeholder}
      maxFontSizeMultiplier={2}
      {...rest}
      style={[
        styles.field,
        rest.multiline ? styles.lines : styles.line,
        { borderColor: c.border, backgroundColor: c.fill, color: c.text },
        style,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    minWidth: 0,
    minHeight: height.field,
    borderWidth: 1,
    borderRadius: radius.field,
    paddingHorizontal: 11,
    fontFamily: font(),
    fontSize: fontSize.row,
  },
  line: { paddingVertical: 0, textAlignVertical: 'center' },
  lines: { paddingVertical: 8, textAlignVertical: 'top' },
});
