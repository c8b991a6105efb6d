// Browsers don't tell, and the toolkit answers "on" for all.
export const watchScreenReader: typeof import('./screen-reader').watchScreenReader = () => () => {};
