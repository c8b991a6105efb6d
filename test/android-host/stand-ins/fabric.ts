// The views: React makes each as a node that never changes, and hands over a whole tree whenever something did.

import { inert } from './stubs.ts';

export type View = { tag: number; name: string; props: Record<string, any>; handle: unknown; children: View[] };

const roots = new Map<number, View[]>();
export const rootViews = () => [...roots.values()].flat();
export function* views(from: View[] = rootViews()): Generator<View> {
  for (const view of from) {
    yield view;
    yield* views(view.children);
  }
}
export const viewOf = (tag: number) => views().find((view) => view.tag === tag);
export const parentOf = (view: View) => views().find(({ children }) => children.some(({ tag }) => tag === view.tag));
/** What lies in the window: screens that another one has taken the place of are taken out. */
export const attachedIn = ({ name, children }: View) =>
  (name === 'RNSScreenStack' ? children.slice(-1) : children).filter(({ props }) => props.activityState !== 0);

/** Modals that went with their screen, as they were then. They come back when one of their properties changes. */
const closed = new Map<number, View['props']>();
const isOpen = ({ name, tag }: View) => name === 'ModalHostView' && !closed.has(tag);
export const topModal = () => [...views()].findLast(isOpen);
export const isClosed = ({ tag }: View) => closed.has(tag);
function moveModals(from: View[], isAttached: boolean) {
  for (const view of from) {
    const { name, tag, props, children } = view;
    if (name === 'ModalHostView' && !isAttached && !closed.has(tag)) closed.set(tag, props);
    if (name === 'ModalHostView' && isAttached && closed.has(tag) && closed.get(tag) !== props) {
      closed.delete(tag);
      send(view, 'topShow');
    }
    const attached = new Set(isAttached ? attachedIn(view) : []);
    for (const child of children) moveModals([child], attached.has(child));
  }
}

let dispatch: (handle: unknown, type: string, event: object) => void;
export const send = (view: View, type: string, event: object = {}) =>
  dispatch(view.handle, type, { target: view.tag, ...event });

// Nothing is laid out: a view is as large as its style says, or as the window, and stands where its parent does.
export const window = { width: 412, height: 915, scale: 2.625, fontScale: 1 };
/** As Android tells it: in pixels, and as a new record each time. */
export function dimensions() {
  const { width, height, scale } = window;
  const pixels = { ...window, width: width * scale, height: height * scale };
  return { windowPhysicalPixels: pixels, screenPhysicalPixels: pixels };
}
const px = (value: unknown, other: number) => (typeof value === 'number' ? value : other);
export const boxOf = ({ name, props }: View) => ({
  x: px(props.left, 0),
  y: px(props.top, 0),
  width: px(props.width, window.width),
  height: px(props.height, name === 'RCTText' ? 20 : window.height),
});

export const tellInsets = (provider: View) =>
  send(provider, 'topInsetsChange', {
    insets: { top: 24, right: 0, bottom: 16, left: 0 },
    frame: { x: 0, y: 0, width: window.width, height: window.height },
  });
/** What some views tell as soon as they stand. */
const FIRST_WORDS: Record<string, (view: View) => void> = {
  ModalHostView: (view) => send(view, 'topShow'),
  RNCSafeAreaProvider: tellInsets,
};

/** What each view told last of its size. */
const told = new Map<number, string>();
function tellNews() {
  moveModals(rootViews(), true);
  for (const view of Array.from(views())) {
    const layout = boxOf(view);
    const size = JSON.stringify(layout);
    if (!told.has(view.tag)) FIRST_WORDS[view.name]?.(view);
    if (view.props.onLayout && told.get(view.tag) !== size) send(view, 'topLayout', { layout });
    told.set(view.tag, size);
  }
}

export function scrollTo(view: View, x: number, y: number) {
  const { width, height } = boxOf(view);
  const sizes = { layoutMeasurement: { width, height }, contentSize: { width, height: 100 * height } };
  send(view, 'topScroll', { contentOffset: { x, y }, ...sizes });
}

type Node = View | number;
type Done = (...box: number[]) => void;
const measured = (node: Node) => {
  const view = viewOf(typeof node === 'number' ? node : node.tag) ?? (node as View);
  return Object.values(boxOf(view));
};
/** What both the renderer and the elements that components hold can be asked. */
export const measures = {
  measure: (node: Node, done: Done) => done(...measured(node), 0, 0),
  measureInWindow: (node: Node, done: Done) => done(...measured(node)),
  measureLayout: (node: Node, _from: Node, _failed: unknown, done: Done) => done(...measured(node)),
  getBoundingClientRect: measured,
  // Events find their way up by this.
  getParentNode: (node: View) => parentOf(node)?.handle,
  getChildNodes: (node: View) => (viewOf(node.tag)?.children ?? []).map(({ handle }) => handle),
  isConnected: (node: View) => Boolean(viewOf(node.tag)),
  setNativeProps: (node: View, props: object) => void Object.assign(viewOf(node.tag)?.props ?? {}, props),
};

export const fabric = inert({
  ...measures,
  createNode: (tag: number, name: string, _root: number, props: object, handle: unknown): View => ({
    tag,
    name,
    props: { ...props },
    handle,
    children: [],
  }),
  cloneNode: (view: View): View => ({ ...view }),
  cloneNodeWithNewChildren: (view: View): View => ({ ...view, children: [] }),
  cloneNodeWithNewProps: (view: View, props: object): View => ({ ...view, props: { ...view.props, ...props } }),
  cloneNodeWithNewChildrenAndProps: (view: View, props: object): View => ({
    ...view,
    props: { ...view.props, ...props },
    children: [],
  }),
  createChildSet: (): View[] => [],
  appendChild: (parent: View, child: View) => {
    parent.children.push(child);
    return parent;
  },
  appendChildToSet: (set: View[], child: View) => void set.push(child),
  completeRoot: (root: number, set: View[]) => {
    roots.set(root, set);
    setTimeout(tellNews, 0);
  },
  dispatchCommand: ({ tag }: View, command: string, [x, y]: number[]) => {
    const view = viewOf(tag);
    if (view && command === 'scrollTo') setTimeout(scrollTo, 0, view, x, y);
  },
  registerEventHandler: (handler: typeof dispatch) => void (dispatch = handler),
  findShadowNodeByTag_DEPRECATED: viewOf,
  unstable_DefaultEventPriority: 0,
  unstable_DiscreteEventPriority: 1,
  unstable_ContinuousEventPriority: 2,
  unstable_IdleEventPriority: 3,
  unstable_getCurrentEventPriority: () => 0,
});
