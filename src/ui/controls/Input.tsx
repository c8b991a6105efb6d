import { useState, type ComponentProps } from 'react';
import { StyleSheet, TextInput, type TextStyle } from 'react-native';
import { useScaledFont } from '#/platform/reading/font-scale';
import { useHeld, useIsSending } from '../form';
import { useNotePress } from '../page/reveal';
import { font, fontSize, height, radius, useTheme } from '../theme';

/** How far what is typed follows the reader's own font size. */
const MOST = 2;

type InputProps = ComponentProps<typeof TextInput> & {
  /** What is typed outlives the form, which may close without a question. */
  isKept?: boolean;
};

/** Tells the form of what was typed, until it reads as before again. */
function useTyped(value: string | undefined, isKept: boolean) {
  const [before, setBefore] = useState<string | null>(null);
  useHeld('text', !isKept && before !== null && (value ?? '').trim() !== before.trim());
  return () => setBefore(before ?? value ?? '');
}

/** Takes everything React Native's `TextInput` takes, `ref` too. */
export function Input({ style, onFocus, onChangeText, readOnly, isKept = false, ...rest }: InputProps) {
  const { c } = useTheme();
  const isSending = useIsSending();
  const noteTyping = useTyped(rest.value, isKept);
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
      readOnly={readOnly || isSending}
      onChangeText={(text) => {
        noteTyping();
        onChangeText?.(text);
      }}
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
