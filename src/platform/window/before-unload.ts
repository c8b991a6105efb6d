/** A phone has no page to leave: Back asks by itself. */
export const askBeforeUnload = (): (() => void) => () => {};
