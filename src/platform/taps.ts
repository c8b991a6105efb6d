// The second tap of a double tap lands on whatever has come to the place of what the first one pressed. Here a press
// learns whether it is such a tap.

const DOUBLE_TAP_MS = 400;
/** How far apart the two taps of one finger fall at most, in dp. */
const SAME_PLACE = 30;

type Touch = { control: string; x: number; y: number; at: number };

/** What both platforms tell when a finger comes down. A phone's engine may be busy: the time is the finger's own. */
type TouchStart = {
  timeStamp: number;
  nativeEvent: { timestamp?: number; changedTouches: ArrayLike<{ pageX: number; pageY: number }> };
};

let last: Touch | null = null;
let isStray = false;

/** A finger comes down on a control. Quick taps in one place all belong to the control that took the first. */
export function noteTouch(control: string, { timeStamp, nativeEvent }: TouchStart) {
  const { timestamp: at = timeStamp, changedTouches } = nativeEvent;
  const { pageX: x = 0, pageY: y = 0 } = changedTouches[0] ?? {};
  // A control inside another one is told first.
  if (last?.at === at) return;
  const before = last && at - last.at < DOUBLE_TAP_MS && Math.hypot(x - last.x, y - last.y) < SAME_PLACE ? last : null;
  isStray = before !== null && before.control !== control;
  last = { control: before?.control ?? control, x, y, at };
}

/** Whether the press that has just come was meant for another control. Ask once for each press. */
export function isStrayPress(): boolean {
  const wasStray = isStray;
  isStray = false;
  return wasStray;
}
