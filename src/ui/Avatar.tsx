import { View } from 'react-native';
import { Text } from './Text';
import { font, useTheme } from './theme';

export function Avatar({ initials, size = 32 }: { initials: string; size?: number }) {
  const { c } = useTheme();
  return (
    <View
      style={{
        width: size,
        height: size,
        borderRadius: size / 2,
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor: c.avBg,
      }}
    >
      <Text
        tone="inherit"
        style={{ color: c.avFg, fontFamily: font(600), fontSize: 0.38 * size, lineHeight: 0.5 * size }}
      >
        {initials}
      </Text>
    </View>
  );
}
