import { createContext, use, useEffect, useEffectEvent, useRef, type ComponentRef, type RefObject } from 'react';
import { ScrollView, type ScrollViewProps, type View } from 'react-native';
import { useReducedMotion } from '#/platform/reading/motion';
import { space } from '../theme';

type Box = Pick<DOMRect, 'top' | 'bottom'>;
type Measured = { getBoundingClientRect: () => Box };

const ScrollerContext = createContext<RefObject<ComponentRef<typeof ScrollView> | null> | null>(null);

/** By then what has come up with it, such as buttons at the foot, has its place too. */
const SETTLED_MS = 60;

/** How far to scroll until the view can be seen. Of one that is higher than the room, the beginning counts. */
export function wayTo(view: Box, room: Box): number {
  const above = view.top - space.md - room.top;
  const below = view.bottom + space.md - room.bottom;
  if (above < 0) return above;
  return below > 0 ? Math.min(below, above) : 0;
}

type ScrollerProps = ScrollViewProps & { ref?: RefObject<ComponentRef<typeof ScrollView> | null> };

/** A scrolled page whose parts can come into view by themselves. */
export function Scroller({ children, ref, ...props }: ScrollerProps) {
  const own = useRef<ComponentRef<typeof ScrollView>>(null);
  const scroller = ref ?? own;
  return (
    <ScrollView ref={scroller} {...props}>
      <ScrollerContext value={scroller}>{children}</ScrollerContext>
    </ScrollView>
  );
}

/**
 * For a view of a `Screen` or `Sheet`, as its `ref`: it comes into sight each time that `cue` turns into something else.
 * The component that calls it stands inside, and isn't the one that draws the `Screen`.
 * So what a press has added, or made possible, isn't left below the fold. With `atOnce` the page begins there, too.
 */
export function useReveal(cue: string | number | boolean | null | undefined, atOnce = false) {
  const view = useRef<ComponentRef<typeof View>>(null);
  const scroller = use(ScrollerContext);
  const animated = !useReducedMotion();
  const last = useRef(atOnce ? null : cue);

  const reveal = useEffectEvent(() => {
    const page = scroller?.current;
    if (!page || !view.current) return;
    const room = (page as unknown as Measured).getBoundingClientRect();
    const content = (page.getInnerViewRef() as unknown as Measured).getBoundingClientRect();
    const way = wayTo(view.current.getBoundingClientRect(), room);
    if (way !== 0) page.scrollTo({ y: Math.max(0, room.top - content.top + way), animated });
  });

  useEffect(() => {
    if (last.current === cue) return;
    if (!cue) {
      last.current = cue;
      return;
    }
    const timer = setTimeout(() => {
      last.current = cue;
      reveal();
    }, SETTLED_MS);
    return () => clearTimeout(timer);
  }, [cue]);

  return view;
}
