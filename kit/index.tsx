// Both themes side by side. Each stands in a window of its own, so that the parts see the chosen width.

import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '#/ui';
import { space, useTheme } from '#/ui/theme';

const WIDTHS = ['390', '700', '1100'];
/** How large the reader wants texts. */
const TYPES = ['100%', '140%', '200%'];
const GROUPS = ['kit', 'lessons', 'players'];

export default function BothThemes() {
  const { c } = useTheme();
  const [width, setWidth] = useState('390');
  const [type, setType] = useState('100%');
  const [group, setGroup] = useState('kit');
  return (
    <View style={{ flex: 1, gap: space.md, padding: space.md, backgroundColor: c.bg }}>
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: space.sm }}>
        <Choices of={WIDTHS} chosen={width} onChoose={setWidth} />
        <Choices of={TYPES} chosen={type} onChoose={setType} />
        <Choices of={GROUPS} chosen={group} onChoose={setGroup} />
      </View>
      <div style={{ flex: 1, display: 'flex', gap: space.md, overflowX: 'auto' }}>
        {['dark', 'light'].map((scheme) => (
          // The frame's colour scheme is what the page in it takes for the device's.
          // oxlint-disable-next-line react/iframe-missing-sandbox -- It is this same page.
          <iframe
            key={scheme}
            title={scheme}
            src={`/parts?only=${group}&type=${encodeURIComponent(type)}`}
            style={{ flexShrink: 0, width: Number(width), border: `1px solid ${c.line}`, colorScheme: scheme }}
          />
        ))}
      </div>
    </View>
  );
}

type ChoicesProps = { of: string[]; chosen: string; onChoose: (choice: string) => void };

const Choices = ({ of, chosen, onChoose }: ChoicesProps) =>
  of.map((choice) => (
    <Button
      key={choice}
      size="sm"
      label={choice}
      variant={choice === chosen ? 'primary' : 'secondary'}
      onPress={() => onChoose(choice)}
    />
  ));
