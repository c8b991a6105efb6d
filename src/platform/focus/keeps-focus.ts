/** For a view around a text field: what is pressed in it leaves the focus there. A phone does so by itself. */
export const keepsFocus: object = {};

/** For a button that has nothing left to do once it was pressed: in a browser, who did so by keyboard is led to the field. */
export const leaveButton = (_field: { focus: () => void } | null) => {};
