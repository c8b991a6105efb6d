/**
 * Use it when a pressed button goes away and what it brought up stands somewhere else, for example the verdict on an
 * answer: `<Text id={useFocusHere()} role="heading">`. In a browser the keyboard then goes on from that title. What
 * comes in the button's own place needs nothing: `focus-keeper.ts` finds it. Nor does Android, whose screen reader
 * finds its next place by itself.
 */
export const useFocusHere = (): string | undefined => undefined;

/** For a view around a text field: what is pressed in it leaves the focus there. A phone does so by itself. */
export const keepsFocus: object = {};

/** For a view without a name: the Tab key of a browser goes on to what stands in it. `leaveButton` may lead there. */
export const isNoStop: object = {};

/**
 * For what a tap leaves alone, but a press of the Enter key doesn't. On a phone a screen reader presses as a keyboard
 * does, without a touch.
 */
export const isFromKeyboard = ({ nativeEvent }: { nativeEvent: object }) => !('touches' in nativeEvent);

/**
 * For a button that is done once it was pressed: in a browser, whoever pressed it by keyboard is led to the field, or to
 * the title of the screen where there is none.
 */
export const leaveButton = (_field: { focus: () => void } | null) => {};
