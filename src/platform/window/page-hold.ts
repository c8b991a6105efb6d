const ignore = () => {};

/**
 * While a gesture holds the page, the finger neither scrolls it nor presses what it is let go on. Here the gesture
 * handler sees to both itself.
 */
export const usePageHold = (): ((held: boolean) => void) => ignore;
