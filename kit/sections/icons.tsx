import { View } from 'react-native';
import { Icon, Text, type GlyphName } from '#/ui';
import { GLYPHS } from '#/ui/icons/glyphs';
import { useTheme } from '#/ui/theme';
import Part from '../Part';

const NAMES = Object.keys(GLYPHS) as GlyphName[];

export default function Icons() {
  const { c } = useTheme();
  return (
    <>
      <Part name="The set">
        {NAMES.map((name) => (
          <View key={name} style={{ width: 72, alignItems: 'center', gap: 4 }}>
            <Icon name={name} size={24} />
            <Text variant="micro" weight={400} tone="muted" numberOfLines={1}>
              {name}
            </Text>
          </View>
        ))}
      </Part>
      <Part name="Sizes, width, fill">
        {[14, 18, 24, 32].map((size) => (
          <Icon key={size} name="target" size={size} />
        ))}
        <Icon name="target" size={32} strokeWidth={3} />
        <Icon name="star" size={32} color={c.gold} fill={c.gold} />
      </Part>
    </>
  );
}
