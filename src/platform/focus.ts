/**
 * For the title of what comes in place of a pressed button, which takes what this gives as its `id`: in a browser the
 * keyboard goes on from there. Android's screen reader finds its next place by itself, and moving it would cut off what
 * is being announced.
 */
export const useFocusHere = (): string | undefined => undefined;
