import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';
import { RichText } from '../../../content/inline/RichText';
import { tileColors } from '../../../ui';
import { useTheme } from '../../../ui/theme';
import type { AnswerTileState } from './state';

type TileTextProps = { text: string; state: AnswerTileState; mono?: boolean; style?: StyleProp<TextStyle> };

export function TileText({ text, state, mono, style }: TileTextProps) {
  const { c } = useTheme();
  return (
    <RichText
      text={text}
      mono={mono}
      plainCode
      variant="row"
      tone="inherit"
      style={[styles.text, { color: tileColors(c, state).fg }, style]}
    />
  );
}

const styles = StyleSheet.create({ text: { flexShrink: 1, flexGrow: 1 } });
