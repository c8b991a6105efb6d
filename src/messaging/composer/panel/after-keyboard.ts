/** The longest that one waits for the keyboard to go. */
const KEYBOARD_HIDE_TIMEOUT_MS = 400;

type Listening = (listener: () => void) => () => void;
type Keyboard = { isUp: () => boolean; onHidden: Listening; dismiss: () => void };

/** Runs the action when it is told to, or by itself when the time is up: once. Gives what cancels it. */
export function whenTold(tells: Listening, timeoutMs: number, action: () => void): () => void {
  const fire = () => {
    cancel();
    action();
  };
  const stop = tells(fire);
  const timer = setTimeout(fire, timeoutMs);
  const cancel = () => {
    stop();
    clearTimeout(timer);
  };
  return cancel;
}

/** Sends the keyboard away and runs the action once it has gone. Gives what cancels that. */
export function openAfterKeyboard(keyboard: Keyboard, action: () => void): () => void {
  if (!keyboard.isUp()) {
    action();
    return () => {};
  }
  const cancel = whenTold(keyboard.onHidden, KEYBOARD_HIDE_TIMEOUT_MS, action);
  keyboard.dismiss();
  return cancel;
}
