import { View } from 'react-native';
import { Text } from '../text/Text';
import { font, useTheme } from '../theme';

/** Stands beside the name, which says the same. */
export function Avatar({ initials, size = 32 }: { initials: string; size?: number }) {
  const { c } = useTheme();
  return (
    <View
      aria-hidden
      style={{
        width: size,
        height: size,
        borderRadius: size / 2,
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor: c.avBg,
      }}
    >
      {/* The circle doesn't grow with the reader's font size: wide initials would leave it. */}
      <Text
        tone="inherit"
        maxFontSizeMultiplier={1.2}
        style={{ color: c.avFg, fontFamily: font(600), fontSize: 0.38 * size, lineHeight: 0.5 * size }}
      >
        {initials}
      </Text>
    </View>
  );
}
