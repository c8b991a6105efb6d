import type { ComponentProps } from 'react';
import { StyleSheet, TextInput, type TextStyle } from 'react-native';
import { useScaledFont } from '#/platform/reading/font-scale';
import { useNotePress } from '../page/reveal';
import { font, fontSize, height, radius, useTheme } from '../theme';

/** How far what is typed follows the reader's own font size. */
const MOST = 2;

/** Takes everything the toolkit's text field takes, `ref` too. */
export function Input({ style, onFocus, ...rest }: ComponentProps<typeof TextInput>) {
  const { c } = useTheme();
  const notePress = useNotePress();
  const look: TextStyle = {
    ...styles.field,
    ...(rest.multiline ? styles.lines : styles.line),
    borderColor: c.border,
    backgroundColor: c.fill,
    color: c.text,
    ...StyleSheet.flatten(style),
  };
  const most = rest.maxFontSizeMultiplier ?? MOST;
  const scaled = useScaledFont(look, most);
  return (
    <TextInput
      placeholderTextColor={c.placeholder}
      {...rest}
      onFocus={(event) => {
        notePress(null);
        onFocus?.(event);
      }}
      maxFontSizeMultiplier={most}
      style={[look, scaled]}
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
