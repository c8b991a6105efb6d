import { View } from 'react-native';
import { Text } from '#/ui';
import { radius, useTheme } from '#/ui/theme';
import Part from '../Part';

export default function Colors() {
  const { c } = useTheme();
  return (
    <Part name="Palette">
      {Object.entries(c).map(([name, color]) => (
        <View key={name} style={{ width: 76, gap: 4 }}>
          <View
            style={{
              height: 36,
              borderRadius: radius.field,
              borderWidth: 1,
              borderColor: c.line,
              backgroundColor: color,
            }}
          />
          <Text variant="micro" weight={400} tone="muted">
            {name}
          </Text>
        </View>
      ))}
    </Part>
  );
}
