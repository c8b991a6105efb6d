/** For a view around a text field: what is pressed in it leaves the focus there. A phone does so by itself. */
export const keepsFocus: object = {};
