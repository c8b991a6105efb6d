import { useState } from 'react';
import { Text, useFontScale } from '#/ui';
import { middleEllipsis } from './texts';

const MAX_LENGTH = 30;
/** A generous guess: letters are not measured one by one. */
const LETTER_WIDTH = 7.8;

type FileNameProps = { name: string | undefined; hidden?: boolean; color?: string };

/** A name on one line. What doesn't fit is left out of its middle, so that one still reads what kind of file it is. */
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
