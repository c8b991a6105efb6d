import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';

/** Null while the text's page is covered: nothing there has a size. */
function dotsAtEnds(text: Element): string | null {
  const range = document.createRange();
  const nodes = document.createTreeWalker(text, NodeFilter.SHOW_TEXT);
  const ends: number[] = [];
  const { bottom: end } = text.getBoundingClientRect();
  let dots = 0;
  /** Where the line with the last "·" ends, until the next word is found. */
  let bottom: number | null = null;
  while (nodes.nextNode()) {
    const node = nodes.currentNode as Text;
    for (const { 0: found, index } of node.data.matchAll(/·|[^\s·]+/g)) {
      if (bottom === null && found !== '·') continue;
      range.setStart(node, index);
      range.setEnd(node, index + 1);
      const place = range.getBoundingClientRect();
      if (place.height === 0) return null;
      // A line that isn't shown has "…" in its place, which follows the "·".
      if (bottom !== null && place.top >= bottom && place.top < end) ends.push(dots - 1);
      bottom = found === '·' ? place.bottom : null;
      if (found === '·') dots++;
    }
  }
  return ends.join(' ');
}

export const useDotsAtEnds: typeof import('./line-ends').useDotsAtEnds = (text) => {
  const element = useRef<Element | null>(null);
  const [ends, setEnds] = useState<string | null>('');
  const look = () => {
    if (element.current) setEnds(dotsAtEnds(element.current));
  };
  const isCovered = ends === null;
  useEffect(() => {
    const place = element.current;
    if (!isCovered || !place) return;
    const sight = new IntersectionObserver((news) => {
      if (news.some(({ isIntersecting }) => isIntersecting)) setEnds(dotsAtEnds(place));
    });
    sight.observe(place);
    return () => sight.disconnect();
  }, [isCovered]);
  // Another text may take as much room, and so may the same one once its font has come.
  useLayoutEffect(look, [text]);
  useEffect(() => {
    document.fonts?.addEventListener('loadingdone', look);
    return () => document.fonts?.removeEventListener('loadingdone', look);
  });
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    element.current = (nativeEvent as unknown as { target: Element }).target;
    look();
  };
  return [ends ?? '', { onLayout }];
};
