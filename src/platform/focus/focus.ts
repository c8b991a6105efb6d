/**
 * For the title, or the main control, of what a pressed button brings up somewhere else, which takes what this gives as
 * its `id`: in a browser the keyboard goes on from there. What comes in the button's own place is found by the focus
 * keeper. Android's screen reader finds its next place by itself, and moving it would cut off what is being announced.
 */
export const useFocusHere = (): string | undefined => undefined;

/** For a view around a text field: what is pressed in it leaves the focus there. A phone does so by itself. */
export const keepsFocus: object = {};

/** For what a tap leaves alone, but a press of the Enter key doesn't. A phone has a long press for that. */
export const isFromKeyboard = (_event: object) => false;

/** For a button that is done once it was pressed: in a browser, whoever pressed it by keyboard is led to the field. */
export const leaveButton = (_field: { focus: () => void } | null) => {};
