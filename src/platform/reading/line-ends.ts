import { useState } from 'react';
import type { TextLayoutEvent, TextProps } from 'react-native';

/** Which of a text's "·" end a line, such as "0 2", among lines as they were laid out. */
function dotsAtEnds(lines: readonly string[]): string {
  let before = 0;
  const ends: number[] = [];
  for (const line of lines) {
    before += line.split('·').length - 1;
    if (line.trimEnd().endsWith('·')) ends.push(before - 1);
  }
  return ends.join(' ');
}

/** The same for a text on the screen, which takes the props that this gives. */
export function useDotsAtEnds(_text: string): [ends: string, props: TextProps] {
  const [ends, setEnds] = useState('');
  const onTextLayout = ({ nativeEvent }: TextLayoutEvent) =>
    setEnds(dotsAtEnds(nativeEvent.lines.map(({ text }) => text)));
  return [ends, { onTextLayout }];
}
