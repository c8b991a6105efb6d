import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { RichText } from '#/content/inline/RichText';
import { tileColors } from '#/ui';
import { useTheme } from '#/ui/theme';
import type { AnswerTileState } from './state';

type TileTextProps = ComponentProps<typeof RichText> & { state: AnswerTileState };

export function TileText({ state, style, ...text }: TileTextProps) {
  const { c } = useTheme();
  return (
    <RichText
      {...text}
      plainCode
      variant="row"
      tone="inherit"
      style={[styles.text, { color: tileColors(c, state).fg }, style]}
    />
  );
}

const styles = StyleSheet.create({ text: { flexShrink: 1, flexGrow: 1 } });
