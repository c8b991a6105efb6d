import { Text } from '#/ui';
import { glyph } from '#/ui/theme';

const SIZE = { fontSize: glyph.emoji, lineHeight: Math.round(glyph.emoji * 1.25) };

/** An emoji to pick. */
export const EmojiGlyph = ({ children }: { children: string }) => (
  <Text maxFontSizeMultiplier={1.2} style={SIZE}>
    {children}
  </Text>
);
