import { useState } from 'react';
import { Text, useFontScale } from '#/ui';
import { middleEllipsis } from './texts';

const MAX_LENGTH = 30;
/** A generous estimate; letters are not measured one by one. */
const LETTER_WIDTH = 7.8;

type FileNameProps = { name: string | undefined; hidden?: boolean; color?: string };

/** A name on one line. If it is too long its middle is cut, so that the extension stays visible. */
export function FileName({ name, hidden, color }: FileNameProps) {
  const fontScale = useFontScale();
  const [width, setWidth] = useState(Infinity);
  const room = Math.floor(width / (LETTER_WIDTH * fontScale));
  return (
    <Text
      aria-hidden={hidden}
      variant="caption"
      weight={600}
      numberOfLines={1}
      style={color ? { color } : undefined}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      {middleEllipsis(name || 'Plik', Math.min(MAX_LENGTH, room))}
    </Text>
  );
}
