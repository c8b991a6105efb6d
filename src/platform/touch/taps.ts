// The second tap of a double tap lands on whatever has come to the place of what the first one pressed. Here a press
// learns whether it is such a tap.

const DOUBLE_TAP_MS = 400;
/** How far apart the two taps of one finger fall at most, in dp. */
const SAME_PLACE = 30;

/** What both platforms tell when a finger comes down. A phone's engine may be busy: the time is the finger's own. */
type TouchStart = {
  timeStamp: number;
  nativeEvent: { timestamp?: number; changedTouches: ArrayLike<{ pageX: number; pageY: number }> };
};
/** What a browser tells of a press besides, unless it came from a key. */
type Click = { pointerType?: string; detail?: number };

let last: { x: number; y: number; at: number } | null = null;
/** The control that took the first of several quick taps in one place. The others are its own too. */
let owner = '';
let isStray = false;

/** A finger comes down on a control. */
export function noteTouch(control: string, { timeStamp, nativeEvent }: TouchStart) {
  const { timestamp: at = timeStamp, changedTouches } = nativeEvent;
  const { pageX: x = 0, pageY: y = 0 } = changedTouches[0] ?? {};
  // A control inside another one is told first.
  if (last?.at === at) return;
  const isQuick = last && at - last.at < DOUBLE_TAP_MS && Math.hypot(x - last.x, y - last.y) < SAME_PLACE;
  last = { x, y, at };
  if (!isQuick) owner = control;
  isStray = owner !== control;
}

/** Whether the press of a control was meant for another one. Ask once for each press. */
export function isStrayPress(control: string, { pointerType, detail = 1 }: Click = {}): boolean {
  // The quick clicks of a mouse are counted by the browser.
  if (pointerType === 'mouse') {
    if (detail === 1) owner = control;
    return owner !== control;
  }
  const wasStray = isStray;
  isStray = false;
  return wasStray;
}
