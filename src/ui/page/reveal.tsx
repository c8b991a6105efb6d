import { createContext, use, useEffect, useEffectEvent, useRef, type ComponentRef, type RefObject } from 'react';
import { ScrollView, type ScrollViewProps, type View } from 'react-native';
import { useReducedMotion } from '#/platform/reading/motion';
import { space } from '../theme';

type Box = Pick<DOMRect, 'top' | 'bottom'>;
type Measured = { getBoundingClientRect: () => Box };

type Page = {
  scroller: RefObject<ComponentRef<typeof ScrollView> | null>;
  /** What was pressed last. */
  pressed: RefObject<{ view: Measured; at: number } | null>;
};

const PageContext = createContext<Page | null>(null);

/** By then what has come up with it, such as buttons at the foot, has its place too. */
const SETTLED_MS = 60;

/** How long after a press a foot that grows is the answer to it. The school may have been asked what to say there. */
const ANSWERED_MS = 2000;

/** How far to scroll until the view can be seen. Of one that is higher than the room, the beginning counts. */
export function wayTo(view: Box, room: Box): number {
  const above = view.top - space.md - room.top;
  const below = view.bottom + space.md - room.bottom;
  if (above < 0) return above;
  return below > 0 ? Math.min(below, above) : 0;
}

/** Scrolls the page until the view can be seen; with `onlyDown` not for one that has gone, or was left above. */
function reveal(view: Measured, { scroller }: Page, animated: boolean, onlyDown = false) {
  const page = scroller.current;
  if (!page) return;
  const room = (page as unknown as Measured).getBoundingClientRect();
  const content = (page.getInnerViewRef() as unknown as Measured).getBoundingClientRect();
  const way = wayTo(view.getBoundingClientRect(), room);
  if (onlyDown ? way > 0 : way !== 0) page.scrollTo({ y: Math.max(0, room.top - content.top + way), animated });
}

type ScrollerProps = ScrollViewProps & { ref?: RefObject<ComponentRef<typeof ScrollView> | null> };

/**
 * A scrolled page whose parts can come into view by themselves. What has just been pressed stays in view when that
 * makes the foot below the page grow.
 */
export function Scroller({ children, ref, onLayout, ...props }: ScrollerProps) {
  const own = useRef<ComponentRef<typeof ScrollView>>(null);
  const scroller = ref ?? own;
  const pressed: Page['pressed'] = useRef(null);
  const height = useRef(0);
  const animated = !useReducedMotion();
  return (
    <ScrollView
      ref={scroller}
      onLayout={(event) => {
        onLayout?.(event);
        const before = height.current;
        height.current = event.nativeEvent.layout.height;
        const last = pressed.current;
        if (height.current < before && last && Date.now() - last.at < ANSWERED_MS)
          reveal(last.view, { scroller, pressed }, animated, true);
      }}
      {...props}
    >
      <PageContext value={{ scroller, pressed }}>{children}</PageContext>
    </ScrollView>
  );
}

/**
 * For what can be pressed: tells the page around it. Null is for a field: after it the keyboard comes up, no answer.
 */
export function useNotePress() {
  const page = use(PageContext);
  return (view: unknown) => {
    if (page) page.pressed.current = view ? { view: view as Measured, at: Date.now() } : null;
  };
}

/**
 * For a view of a `Screen` or `Sheet`, as its `ref`: it comes into sight each time that `cue` turns into something
 * else. The component that calls it stands inside, and isn't the one that draws the `Screen`. So what a press has
 * added, or made possible, isn't left below the fold. With `atOnce` the page begins there, too.
 */
export function useReveal(cue: string | number | boolean | null | undefined, atOnce = false) {
  const view = useRef<ComponentRef<typeof View>>(null);
  const page = use(PageContext);
  const animated = !useReducedMotion();
  const last = useRef(atOnce ? null : cue);

  const show = useEffectEvent(() => {
    if (page && view.current) reveal(view.current, page, animated);
  });

  useEffect(() => {
    if (last.current === cue) return;
    if (!cue) {
      last.current = cue;
      return;
    }
    const timer = setTimeout(() => {
      last.current = cue;
      show();
    }, SETTLED_MS);
    return () => clearTimeout(timer);
  }, [cue]);

  return view;
}
