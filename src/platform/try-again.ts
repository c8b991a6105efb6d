/** Draws a screen again that has failed. */
export const tryAgain = (draw: () => Promise<void>): void => void draw();
