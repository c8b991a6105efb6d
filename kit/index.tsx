// Both themes side by side. Each stands in a window of its own, so that the parts see the chosen width.
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '../src/ui';
import { space, useTheme } from '../src/ui/theme';

const WIDTHS = [390, 700, 1100];
const GROUPS = ['', 'lessons', 'players'];

export default function BothThemes() {
  const { c } = useTheme();
  const [width, setWidth] = useState(390);
  const [group, setGroup] = useState('');
  return (
    <View style={{ flex: 1, gap: space.md, padding: space.md, backgroundColor: c.bg }}>
      <View style={{ flexDirection: 'row', gap: space.sm }}>
        {WIDTHS.map((choice) => (
          <Button
            key={choice}
            size="sm"
            label={`${choice}`}
            variant={choice === width ? 'primary' : 'secondary'}
            onPress={() => setWidth(choice)}
          />
        ))}
        {GROUPS.map((choice) => (
          <Button
            key={choice}
            size="sm"
            label={choice || 'kit'}
            variant={choice === group ? 'primary' : 'secondary'}
            onPress={() => setGroup(choice)}
          />
        ))}
      </View>
      <div style={{ flex: 1, display: 'flex', gap: space.md, overflowX: 'auto' }}>
        {['dark', 'light'].map((scheme) => (
          // The frame's colour scheme is what the page in it takes for the device's.
          // oxlint-disable-next-line react/iframe-missing-sandbox -- It is this same page.
          <iframe
            key={scheme}
            title={scheme}
            src={`/parts?only=${group}`}
            style={{ flexShrink: 0, width, border: `1px solid ${c.line}`, colorScheme: scheme }}
          />
        ))}
      </div>
    </View>
  );
}
