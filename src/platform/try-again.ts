/** Draws a failed screen again. */
export const tryAgain = (draw: () => Promise<void>): void => void draw();
